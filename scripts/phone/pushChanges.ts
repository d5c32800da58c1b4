import { addFileBeside } from './changes'
import type { Change } from './changes'

/**
 * Returns the changes that the push service needs in the Android and iOS projects. `account` is the app's key at this service.
 */
export const pushChanges = (account: string): Record<string, Change[]> => ({
  'android/app/build.gradle': [
    [
      'testInstrumentationRunner',
      `manifestPlaceholders = [JPUSH_PKGNAME: applicationId, JPUSH_APPKEY: "${account}", JPUSH_CHANNEL: "default"]
        testInstrumentationRunner`,
    ],
    [
      "implementation project(':capacitor-android')",
      "implementation project(':capacitor-android')\n    implementation 'cn.jiguang.sdk:jpush:6.2.0'",
    ],
  ],
  'android/app/src/main/AndroidManifest.xml': [
    [
      '    </application>',
      `
        <service android:name=".PushConnection" android:exported="false">
            <intent-filter>
                <action android:name="cn.jiguang.user.service.action" />
            </intent-filter>
        </service>
        <receiver android:name=".PushReceiver" android:exported="false">
            <intent-filter>
                <action android:name="cn.jpush.android.intent.RECEIVER_MESSAGE" />
                <category android:name="\${applicationId}" />
            </intent-filter>
        </receiver>
    </application>`,
    ],
  ],
  'android/app/src/main/java/com/pemrow/admin/MainActivity.java': [
    [
      'registerPlugin(Notices.class);',
      'registerPlugin(Notices.class);\n        registerPlugin(PushService.class);',
    ],
  ],

  'ios/App/App.xcodeproj/project.pbxproj': [
    addFileBeside('AppDelegate.swift', 'PushService.swift', 'C'),
    [
      'INFOPLIST_FILE = App/Info.plist;',
      `INFOPLIST_FILE = App/Info.plist;
				CODE_SIGN_ENTITLEMENTS = App/App.entitlements;
				SWIFT_OBJC_BRIDGING_HEADER = "App/PushService-Bridging-Header.h";`,
    ],
    // Removes the template's `baseConfigurationReference`, because CocoaPods sets its own value when it adds the push library.
    [/baseConfigurationReference = .*\n(\s*buildSettings = \{\s*ASSETCATALOG)/g, '$1'],
  ],
  'ios/App/App/Info.plist': [
    [
      '\t<key>LSRequiresIPhoneOS</key>',
      `\t<key>PushKey</key>\n\t<string>${account}</string>\n\t<key>LSRequiresIPhoneOS</key>`,
    ],
  ],
  'ios/App/App/SceneDelegate.swift': [
    [
      'window = UIWindow(windowScene: windowScene)',
      'PushService.launch = connectionOptions.notificationResponse\n        window = UIWindow(windowScene: windowScene)',
    ],
  ],
  'ios/App/App/TextHttp.swift': [
    [
      'bridge?.registerPluginInstance(TextHttp())',
      'bridge?.registerPluginInstance(TextHttp())\n        bridge?.registerPluginInstance(PushService())',
    ],
  ],
})
