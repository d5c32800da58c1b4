import config from '../../capacitor.config.ts'
import { appSettings } from '../../src/pages'

const { appId, appName } = config
const { versionCode, versionName } = appSettings

/** Name of the app for XML files. */
const escapedName = appName.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** Package of the Java code in phone/. Unlike the app's id, operators don't change it. */
const javaPackage = 'com.pemrow.admin'

const androidPermissions = [
  'CAMERA',
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'POST_NOTIFICATIONS',
  'VIBRATE',
  // Needed to install updates of the app.
  'REQUEST_INSTALL_PACKAGES',
  // Needed to save pictures to the album on older versions of Android.
  'READ_EXTERNAL_STORAGE" android:maxSdkVersion="32',
  'WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29',
]

/** Texts with which iOS explains to the user why the app needs a permission. */
const iosReasons = {
  NSCameraUsageDescription: 'App需要使用相机，以便正常使用扫码、头像拍摄等功能',
  NSPhotoLibraryUsageDescription: 'App需要使用相册媒体资料库，以便正常使用文件上传等功能',
  NSPhotoLibraryAddUsageDescription: 'App需要使用相册，以便保存海报、店铺码等图片',
  NSLocationWhenInUseUsageDescription: 'App需要使用定位信息，以便上传商家位置信息等',
  NSLocationAlwaysAndWhenInUseUsageDescription: 'App需要使用定位信息，以便上传商家位置信息等',
  NSMicrophoneUsageDescription: 'App需要使用麦克风，以便正常使用语音通话、聊天等功能',
}

export type Change = [from: string | RegExp, to: string | ((found: string) => string)]

/**
 * Creates a change that adds a file to the Xcode project. Copies each line that mentions `templateFile`, and replaces the name
 * and the ids in the copy.
 */
export const addFileBeside = (templateFile: string, newFile: string, id: string): Change => [
  new RegExp(`.*${templateFile}.*\n`, 'g'),
  (line) =>
    line +
    line.replaceAll(templateFile, newFile).replace(/\b([\dA-F]{8})[\dA-F]{16}\b/g, `$1${id.repeat(16)}`),
]

/** Changes to Capacitor's project templates, by file. Each change is [text to find, replacement]. */
export const changes: Record<string, Change[]> = {
  'android/variables.gradle': [
    // The QR code scanner needs Android 8 (API 26).
    ['minSdkVersion = 24', 'minSdkVersion = 26'],
  ],
  'android/app/build.gradle': [
    ['namespace = "com.getcapacitor.myapp"', `namespace = "${javaPackage}"`],
    ['applicationId "com.getcapacitor.app"', `applicationId "${appId}"`],
    ['versionCode 1', `versionCode ${versionCode}`],
    ['versionName "1.0"', `versionName "${versionName}"`],
  ],
  'android/app/src/main/res/values/strings.xml': [
    ['My App', () => escapedName.replace(/['"]/g, '\\$&')],
    ['com.getcapacitor.myapp', appId],
  ],
  'android/app/src/main/AndroidManifest.xml': [
    ['ic_launcher_round', 'ic_launcher'],
    // Keeps the app in portrait format on tablets, where newer Android versions would rotate it.
    [
      '        <activity',
      '        <property android:name="android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY" android:value="true" />\n\n        <activity',
    ],
    // Prevents Android from copying the login to a new phone. Since Android 12, `allowBackup` alone isn't enough.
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
    // iOS version with the oldest Safari that the web build supports.
    ['IPHONEOS_DEPLOYMENT_TARGET = 15.0;', 'IPHONEOS_DEPLOYMENT_TARGET = 15.4;'],
    // Sets the developer team here, because `npm run phone` would overwrite a team that was selected in Xcode.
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
    ['My App', () => escapedName],
    [/\t\t<string>UIInterfaceOrientation(Landscape.*|PortraitUpsideDown)<\/string>\n/g, ''],
    // Removes the storyboard, because SceneDelegate already creates the app's window. Otherwise, iOS would open a second window.
    [/\s*<key>UI(Main|Scene)StoryboardFile<\/key>\s*<string>Main<\/string>/g, ''],
    [
      '\t<key>LSRequiresIPhoneOS</key>',
      [
        // Languages in which iOS shows its own dialogs.
        '\t<key>CFBundleLocalizations</key>\n\t<array>\n\t\t<string>zh-Hans</string>\n\t\t<string>en</string>\n\t</array>',
        '\t<key>UIUserInterfaceStyle</key>\n\t<string>Light</string>',
        // States that the app uses standard encryption only. Without this entry, App Store Connect asks about encryption at every
        // upload.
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
