import type { CapacitorConfig } from '@capacitor/cli'
import { appSettings } from './src/pages'

export default {
  appId: 'com.pemrow.admin',
  appName: appSettings.appname,
  webDir: 'dist',
  backgroundColor: '#EFF4F1',
  // It would write whole addresses, and with them passwords and codes.
  loggingBehavior: 'none',
  plugins: {
    // The back ends are on other origins: `fetch` sends through the phone instead of the web view.
    CapacitorHttp: { enabled: true },
    SplashScreen: { launchAutoHide: false },
    StatusBar: { overlaysWebView: true, style: 'LIGHT' },
    // On Android MainActivity makes room for the bars and the keyboard.
    SystemBars: { insetsHandling: 'disable', style: 'LIGHT' },
  },
} satisfies CapacitorConfig
