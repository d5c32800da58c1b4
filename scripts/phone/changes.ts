import config from '../../capacitor.config.ts'
import { appSettings } from '../../src/pages'

const { appId, appName } = config
const { versionCode, versionName } = appSettings

const androidPermissions = [
  'CAMERA',
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'POST_NOTIFICATIONS',
  'VIBRATE',
  // Updates of the app itself.
  'REQUEST_INSTALL_PACKAGES',
  // Pictures saved to the album; newer phones ask for nothing.
  'READ_EXTERNAL_STORAGE" android:maxSdkVersion="32',
  'WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29',
]

/** iOS shows them when it asks the user. */
const iosReasons = {
  NSCameraUsageDescription: 'App需要使用相机，以便正常使用扫码、头像拍摄等功能',
  NSPhotoLibraryUsageDescription: 'App需要使用相册媒体资料库，以便正常使用文件上传等功能',
  NSPhotoLibraryAddUsageDescription: 'App需要使用相册，以便保存海报、店铺码等图片',
  NSLocationWhenInUseUsageDescription: 'App需要使用定位信息，以便上传商家位置信息等',
  NSLocationAlwaysAndWhenInUseUsageDescription: 'App需要使用定位信息，以便上传商家位置信息等',
  NSMicrophoneUsageDescription: 'App需要使用麦克风，以便正常使用语音通话、聊天等功能',
}

export type Change = [from: string | RegExp, to: string | ((found: string) => string)]

/** A file of ours joins the Xcode project like one of the template's: by the same lines, with ids of its own. */
export const addFileBeside = (templateFile: string, newFile: string, id: string): Change => [
  new RegExp(`.*${templateFile}.*\n`, 'g'),
  (line) =>
    line +
    line.replaceAll(templateFile, newFile).replace(/\b([\dA-F]{8})[\dA-F]{16}\b/g, `$1${id.repeat(16)}`),
]

/** What is different in this app from Capacitor's templates. */
export const changes: Record<string, Change[]> = {
  'android/variables.gradle': [
    // The code scanner needs it.
    ['minSdkVersion = 24', 'minSdkVersion = 26'],
  ],
  'android/app/build.gradle': [
    [/com\.getcapacitor\.(my)?app/g, appId],
    ['versionCode 1', `versionCode ${versionCode}`],
    ['versionName "1.0"', `versionName "${versionName}"`],
  ],
  'android/app/src/main/res/values/strings.xml': [
    ['My App', appName],
    ['com.getcapacitor.myapp', appId],
  ],
  'android/app/src/main/AndroidManifest.xml': [
    ['ic_launcher_round', 'ic_launcher'],
    // Else tablets turn the app, too.
    [
      '        <activity',
      '        <property android:name="android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY" android:value="true" />\n\n        <activity',
    ],
    // Keeps the login on this phone. Since Android 12 `allowBackup` no longer stops the transfer to a new phone.
    [
      'android:allowBackup="true"',
      'android:allowBackup="false"\n        android:dataExtractionRules="@xml/data_extraction_rules"',
    ],
    [
      'android:exported="true"',
      'android:exported="true"\n            android:screenOrientation="portrait"\n            android:windowSoftInputMode="adjustResize"',
    ],
    [
      '<!-- Permissions -->',
      androidPermissions
        .map((name) => `<uses-permission android:name="android.permission.${name}" />`)
        .join('\n    '),
    ],
  ],

  'ios/App/App.xcodeproj/project.pbxproj': [
    ['com.getcapacitor.App', appId],
    ['CURRENT_PROJECT_VERSION = 1;', `CURRENT_PROJECT_VERSION = ${versionCode};`],
    ['MARKETING_VERSION = 1.0;', `MARKETING_VERSION = ${versionName};`],
    ['TARGETED_DEVICE_FAMILY = "1,2";', 'TARGETED_DEVICE_FAMILY = 1;'],
    // The oldest Safari that the build is made for.
    ['IPHONEOS_DEPLOYMENT_TARGET = 15.0;', 'IPHONEOS_DEPLOYMENT_TARGET = 16.4;'],
    // Chosen in Xcode it would be lost with the next run.
    [
      'CODE_SIGN_STYLE = Automatic;',
      `CODE_SIGN_STYLE = Automatic;\n\t\t\t\tDEVELOPMENT_TEAM = "${process.env.APPLE_TEAM ?? ''}";`,
    ],
    addFileBeside('AppDelegate.swift', 'TextHttp.swift', 'A'),
    addFileBeside('AppDelegate.swift', 'LoginKeychain.swift', 'D'),
    addFileBeside('AppDelegate.swift', 'PictureAlbum.swift', 'E'),
    addFileBeside('config.xml', 'PrivacyInfo.xcprivacy', 'B'),
  ],
  'ios/App/App/Info.plist': [
    ['My App', appName],
    [/\t\t<string>UIInterfaceOrientation(Landscape.*|PortraitUpsideDown)<\/string>\n/g, ''],
    // SceneDelegate makes the window. The phone would make another one before, with Capacitor's own controller in it.
    [/\s*<key>UI(Main|Scene)StoryboardFile<\/key>\s*<string>Main<\/string>/g, ''],
    [
      '\t<key>LSRequiresIPhoneOS</key>',
      [
        // In these languages the phone's own dialogs speak.
        '\t<key>CFBundleLocalizations</key>\n\t<array>\n\t\t<string>zh-Hans</string>\n\t\t<string>en</string>\n\t</array>',
        '\t<key>UIUserInterfaceStyle</key>\n\t<string>Light</string>',
        // The app encrypts with standard algorithms only. Without this entry App Store Connect asks at every upload.
        '\t<key>ITSAppUsesNonExemptEncryption</key>\n\t<false/>',
        ...Object.entries(iosReasons).map(
          ([key, reason]) => `\t<key>${key}</key>\n\t<string>${reason}</string>`,
        ),
        '\t<key>LSRequiresIPhoneOS</key>',
      ].join('\n'),
    ],
  ],
  'ios/App/App/SceneDelegate.swift': [['CAPBridgeViewController()', 'AppViewController()']],
  'ios/App/App/Base.lproj/LaunchScreen.storyboard': [
    ['contentMode="scaleAspectFill"', 'contentMode="center"'],
    [
      '<color key="backgroundColor" systemColor="systemBackgroundColor"/>',
      '<color key="backgroundColor" red="0.937" green="0.957" blue="0.945" alpha="1" colorSpace="custom" customColorSpace="sRGB"/>',
    ],
  ],
}
