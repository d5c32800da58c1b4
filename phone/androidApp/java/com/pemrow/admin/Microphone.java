package com.pemrow.admin;

import android.Manifest;
import com.getcapacitor.Plugin;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;

/** Returns whether the app may use the microphone. The web view can record, but can't check the permission. */
@CapacitorPlugin(
    name = "Microphone",
    permissions = @Permission(alias = "microphone", strings = { Manifest.permission.RECORD_AUDIO })
)
public class Microphone extends Plugin {}
