import { log } from './log'
import { isNativeApp } from './system'

let opened: Promise<void> | undefined

/** The phone's screen where location is switched on; on iOS the app's own one, for Apple allows no other. */
export const openLocationSettings = () => openOnce('Location')

/** The phone's screen where the user allows this app the camera, his pictures and the like. */
export const openAppSettings = () => openOnce('ApplicationDetails')

type Screen = 'Location' | 'ApplicationDetails'

/** However many ask for it before the user is back. */
const openOnce = (screen: Screen) => (opened ??= open(screen).finally(() => (opened = undefined)))

async function open(screen: Screen): Promise<void> {
  if (!isNativeApp) return
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({ optionAndroid: AndroidSettings[screen], optionIOS: IOSSettings.App }).catch(
    (error: Error) => log('settings', 'not opened', error.message),
  )
}
