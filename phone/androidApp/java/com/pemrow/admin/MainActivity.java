package com.pemrow.admin;

import android.os.Bundle;
import android.view.ViewGroup;
import androidx.core.view.ViewCompat;
import androidx.core.view.WindowCompat;
import androidx.core.view.WindowInsetsCompat;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        registerPlugin(TextHttp.class);
        registerPlugin(Notices.class);
        registerPlugin(PictureAlbum.class);
        registerPlugin(Microphone.class);
        super.onCreate(savedInstanceState);

        // Draws the app behind the status bar, but above the navigation bar and the keyboard.
        WindowCompat.setDecorFitsSystemWindows(getWindow(), false);
        // Uses the child view, because the content view can have only one listener and the keyboard plug-in needs it.
        ViewGroup content = findViewById(android.R.id.content);
        ViewCompat.setOnApplyWindowInsetsListener(content.getChildAt(0), (frame, insets) -> {
            int below = insets.getInsets(WindowInsetsCompat.Type.navigationBars() | WindowInsetsCompat.Type.ime()).bottom;
            frame.setPadding(0, 0, 0, below);
            return insets.inset(0, 0, 0, below);
        });
    }
}
