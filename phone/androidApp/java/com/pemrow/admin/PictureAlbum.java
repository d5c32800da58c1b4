package com.pemrow.admin;

import android.Manifest;
import android.content.ContentResolver;
import android.content.ContentValues;
import android.net.Uri;
import android.os.Build;
import android.provider.MediaStore;
import com.getcapacitor.PermissionState;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;
import com.getcapacitor.annotation.PermissionCallback;
import java.io.OutputStream;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.Paths;

/** Saves pictures to the phone's album. Before Android 10 this needs the user's permission. */
@CapacitorPlugin(
    name = "PictureAlbum",
    permissions = @Permission(alias = "album", strings = { Manifest.permission.WRITE_EXTERNAL_STORAGE })
)
public class PictureAlbum extends Plugin {

    @PluginMethod
    public void add(PluginCall call) {
        if (isOpen()) save(call);
        else requestPermissionForAlias("album", call, "saveIfAllowed");
    }

    @PermissionCallback
    private void saveIfAllowed(PluginCall call) {
        // This callback runs on the UI thread, so save on another one.
        if (isOpen()) execute(() -> save(call));
        else call.reject("The album is closed to the app");
    }

    private boolean isOpen() {
        return Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q || getPermissionState("album") == PermissionState.GRANTED;
    }

    private void save(PluginCall call) {
        ContentResolver album = getContext().getContentResolver();
        Uri place = null;
        try {
            Path file = Paths.get(Uri.parse(call.getString("uri")).getPath());
            ContentValues picture = new ContentValues();
            picture.put(MediaStore.Images.Media.DISPLAY_NAME, file.getFileName().toString());
            picture.put(MediaStore.Images.Media.MIME_TYPE, call.getString("type"));
            // Older album apps sort by this field.
            picture.put(MediaStore.Images.Media.DATE_TAKEN, System.currentTimeMillis());
            place = album.insert(MediaStore.Images.Media.EXTERNAL_CONTENT_URI, picture);
            try (OutputStream content = album.openOutputStream(place)) {
                Files.copy(file, content);
            }
            call.resolve();
        } catch (Exception failure) {
            // Deletes the entry, which would otherwise remain as an empty picture.
            if (place != null) album.delete(place, null, null);
            call.reject(failure.getLocalizedMessage(), failure);
        }
    }
}
