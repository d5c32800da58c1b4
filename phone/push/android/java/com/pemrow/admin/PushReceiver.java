package com.pemrow.admin;

import android.content.Context;
import android.content.Intent;
import cn.jpush.android.api.JPushInterface;
import cn.jpush.android.api.JPushMessage;
import cn.jpush.android.api.NotificationMessage;
import cn.jpush.android.service.JPushMessageReceiver;
import com.getcapacitor.JSObject;

/** Receives push notifications, even if the app is closed. */
public class PushReceiver extends JPushMessageReceiver {

    @Override
    public void onNotifyMessageArrived(Context context, NotificationMessage message) {
        PushService.tell("notice", notice(message, false));
    }

    @Override
    public void onNotifyMessageOpened(Context context, NotificationMessage message) {
        PushService.tellOpened(notice(message, true));
        Intent app = context.getPackageManager().getLaunchIntentForPackage(context.getPackageName());
        context.startActivity(app.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
    }

    @Override
    public void onConnected(Context context, boolean connected) {
        if (connected) tellConnected(JPushInterface.getRegistrationID(context));
    }

    /** Called at the first start, when the service assigns the id after connecting. */
    @Override
    public void onRegister(Context context, String id) {
        tellConnected(id);
    }

    @Override
    public void onAliasOperatorResult(Context context, JPushMessage message) {
        JSObject result = new JSObject();
        result.put("code", message.getErrorCode());
        PushService.tell("alias", result);
    }

    private static void tellConnected(String id) {
        JSObject phone = new JSObject();
        phone.put("id", id);
        PushService.tell("connected", phone);
    }

    private static JSObject notice(NotificationMessage message, boolean opened) {
        JSObject notice = new JSObject();
        notice.put("opened", opened);
        notice.put("title", message.notificationTitle);
        notice.put("content", message.notificationContent);
        notice.put("extras", message.notificationExtras);
        return notice;
    }
}
