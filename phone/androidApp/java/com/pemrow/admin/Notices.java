package com.pemrow.admin;

import android.Manifest;
import android.os.Build;
import androidx.core.app.NotificationManagerCompat;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;

/** Returns whether the phone shows this app's notifications. Android asks the user since version 13. */
@CapacitorPlugin(
    name = "Notices",
    permissions = @Permission(alias = "notices", strings = { Manifest.permission.POST_NOTIFICATIONS })
)
public class Notices extends Plugin {

    @Override
    @PluginMethod
    public void checkPermissions(PluginCall call) {
        if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
            super.checkPermissions(call);
            return;
        }
        JSObject states = new JSObject();
        states.put("notices", NotificationManagerCompat.from(getContext()).areNotificationsEnabled() ? "granted" : "denied");
        call.resolve(states);
    }
}
