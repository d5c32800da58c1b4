import type { PermissionState } from '@capacitor/core'
import { log } from './log'

interface NoticesPlugin {
  checkPermissions(): Promise<{ notices: PermissionState }>
  requestPermissions(): Promise<unknown>
}

/**
 * On Android, asks the user for permission to show notifications. If `wasDenied` is true, the user has refused before. Android
 * then doesn't ask again, so he has to change the phone's settings.
 */
export async function requestNotificationPermission(): Promise<{ wasDenied: boolean }> {
  const { registerPlugin } = await import('@capacitor/core')
  const plugin = registerPlugin<NoticesPlugin>('Notices')
  const { notices } = await plugin.checkPermissions()
  if (notices.startsWith('prompt')) await plugin.requestPermissions()
  return { wasDenied: notices === 'denied' }
}

/** Opens the Android settings for this app's notifications. */
export async function openNotify(): Promise<void> {
  const { AndroidSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.openAndroid({ option: AndroidSettings.AppNotification }).catch((error: Error) =>
    log('notices', 'settings not opened', error.message),
  )
}
