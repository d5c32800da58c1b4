package com.pemrow.admin;

import android.content.pm.ApplicationInfo;
import cn.jpush.android.api.JPushInterface;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Starts the push service and passes the events of PushReceiver to the app. */
@CapacitorPlugin(name = "PushService")
public class PushService extends Plugin {

    private static PushService running;

    /** The notification that the user tapped to start the app. */
    private static JSObject opening;

    private int operation;

    @Override
    public void load() {
        running = this;
        if (opening != null) notifyListeners("notice", opening, true);
        opening = null;
    }

    @Override
    protected void handleOnDestroy() {
        if (running == this) running = null;
    }

    static void tell(String event, JSObject data) {
        if (running != null) running.notifyListeners(event, data);
    }

    static void tellOpened(JSObject notice) {
        if (running != null) running.notifyListeners("notice", notice, true);
        else opening = notice;
    }

    @PluginMethod
    public void start(PluginCall call) {
        // Logs only in debug builds, because the log contains ids of the phone and the user.
        JPushInterface.setDebugMode((getContext().getApplicationInfo().flags & ApplicationInfo.FLAG_DEBUGGABLE) != 0);
        JPushInterface.init(getContext());
        JPushInterface.setNotificationCallBackEnable(getContext(), true);
        call.resolve();
    }

    @PluginMethod
    public void setAlias(PluginCall call) {
        JPushInterface.setAlias(getContext(), ++operation, call.getString("alias"));
        call.resolve();
    }

    @PluginMethod
    public void removeAlias(PluginCall call) {
        JPushInterface.deleteAlias(getContext(), ++operation);
        call.resolve();
    }

    @PluginMethod
    public void isStopped(PluginCall call) {
        JSObject answer = new JSObject();
        answer.put("stopped", JPushInterface.isPushStopped(getContext()));
        call.resolve(answer);
    }

    @PluginMethod
    public void resume(PluginCall call) {
        JPushInterface.resumePush(getContext());
        call.resolve();
    }
}
