import { log } from './log'
import { onPhone } from './system'

let opened: Promise<void> | undefined

/**
 * The phone's screen where location is switched on; on iOS the app's own one, for Apple allows no other. It opens once,
 * however many ask for it before the user is back.
 */
export const openLocationSettings = () => (opened ??= open().finally(() => (opened = undefined)))

async function open(): Promise<void> {
  if (!onPhone) return
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({ optionAndroid: AndroidSettings.Location, optionIOS: IOSSettings.App }).catch(
    (error: Error) => log('settings', 'not opened', error.message),
  )
}
