import type { CapacitorConfig } from '@capacitor/cli'
import { appSettings } from './src/pages'

export default {
  appId: appSettings.phoneAppId,
  appName: appSettings.appname,
  webDir: 'dist',
  backgroundColor: '#EFF4F1',
  // Without this setting, the phone's log would contain whole URLs, some of them with passwords and SMS codes.
  loggingBehavior: 'none',
  plugins: {
    // Native code sends the `fetch` requests, because the web view would block responses of back ends on other origins.
    CapacitorHttp: { enabled: true },
    SplashScreen: { launchAutoHide: false },
    StatusBar: { overlaysWebView: true, style: 'LIGHT' },
    // On Android, MainActivity already leaves space for the system bars and the keyboard, so the plug-in must not leave this
    // space again.
    SystemBars: { insetsHandling: 'disable', style: 'LIGHT' },
  },
} satisfies CapacitorConfig
