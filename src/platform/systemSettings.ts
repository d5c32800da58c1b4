import { log } from './log'
import { isNativeApp } from './system'

let openedScreen: Promise<void> | undefined

/** The phone's screen where location is switched on; on iOS the app's own one, for Apple allows no other. */
export const openLocationSettings = () => openScreenOnce('Location')

/** The phone's screen where the user allows this app the camera, his pictures and the like. */
export const openAppSettings = () => openScreenOnce('ApplicationDetails')

type SettingsScreen = 'Location' | 'ApplicationDetails'

/** However many ask for it before the user is back. */
const openScreenOnce = (screen: SettingsScreen) =>
  (openedScreen ??= openScreen(screen).finally(() => (openedScreen = undefined)))

async function openScreen(screen: SettingsScreen): Promise<void> {
  if (!isNativeApp) return
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({ optionAndroid: AndroidSettings[screen], optionIOS: IOSSettings.App }).catch(
    (error: Error) => log('settings', 'not opened', error.message),
  )
}
