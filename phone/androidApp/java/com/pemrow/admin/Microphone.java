package com.pemrow.admin;

import android.Manifest;
import com.getcapacitor.Plugin;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;

/** Tells whether the app may use the microphone. The web view records by itself, but does not know. */
@CapacitorPlugin(
    name = "Microphone",
    permissions = @Permission(alias = "microphone", strings = { Manifest.permission.RECORD_AUDIO })
)
public class Microphone extends Plugin {}
