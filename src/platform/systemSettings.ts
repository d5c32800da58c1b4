import { log } from './log'
import { isNativeApp } from './system'

let openedScreen: Promise<void> | undefined

/**
 * Opens the phone's location settings. On iPhones, opens the settings of this app, because Apple doesn't let apps open any other
 * settings.
 */
export const openLocationSettings = () => openScreenOnce('Location')

/** Opens the phone's settings for this app, e.g. to allow the camera or the album. */
export const openAppSettings = () => openScreenOnce('ApplicationDetails')

type SettingsScreen = 'Location' | 'ApplicationDetails'

/**
 * Opens a settings screen of the phone. If several callers request a screen before the user returns, the screen is only opened
 * once.
 */
const openScreenOnce = (screen: SettingsScreen) =>
  (openedScreen ??= openScreen(screen).finally(() => (openedScreen = undefined)))

async function openScreen(screen: SettingsScreen): Promise<void> {
  if (!isNativeApp) return
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({ optionAndroid: AndroidSettings[screen], optionIOS: IOSSettings.App }).catch(
    (error: Error) => log('settings', 'not opened', error.message),
  )
}
