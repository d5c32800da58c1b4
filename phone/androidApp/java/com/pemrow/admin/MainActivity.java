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

        // The app reaches under the status bar. The navigation bar and the keyboard push its lower edge up.
        WindowCompat.setDecorFitsSystemWindows(getWindow(), false);
        // The content itself has one listener, which is the keyboard plug-in's.
        ViewGroup content = findViewById(android.R.id.content);
        ViewCompat.setOnApplyWindowInsetsListener(content.getChildAt(0), (frame, insets) -> {
            int below = insets.getInsets(WindowInsetsCompat.Type.navigationBars() | WindowInsetsCompat.Type.ime()).bottom;
            frame.setPadding(0, 0, 0, below);
            return insets.inset(0, 0, 0, below);
        });
    }
}
