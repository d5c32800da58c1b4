import { confirm } from './dialogs'
import { Cancellation } from './failure'
import { platform } from './system'

const permissionNames = ['CAMERA', 'GALLERY', 'LOCATION', 'RECORD'] as const

interface MicrophonePlugin {
  checkPermissions(): Promise<{ microphone: PermissionState }>
}
let microphonePlugin: MicrophonePlugin | undefined

/** Returns whether the app is allowed to use the microphone. "prompt" means that the user hasn't decided yet. */
export async function readMicrophonePermission(): Promise<PermissionState | undefined> {
  if (platform === 'android') {
    const { registerPlugin } = await import('@capacitor/core')
    microphonePlugin ??= registerPlugin<MicrophonePlugin>('Microphone')
    return (await microphonePlugin.checkPermissions()).microphone
  }
  // Some browsers don't know the permission "microphone", so the request fails.
  const known = navigator.permissions?.query({ name: 'microphone' as PermissionName })
  return (await known?.catch(() => undefined))?.state
}

/**
 * Whether the user has already granted a permission. Only needed on Android, where the app itself has to explain why it needs a
 * permission.
 */
async function isAllowed(use: (typeof permissionNames)[number]): Promise<boolean> {
  if (use === 'LOCATION') {
    const { Geolocation } = await import('@capacitor/geolocation')
    // While the phone's location service is off, this check fails. The permission then counts as missing.
    const states = await Geolocation.checkPermissions().catch(() => undefined)
    return states?.coarseLocation === 'granted'
  }
  if (use === 'RECORD') return (await readMicrophonePermission()) === 'granted'
  const { Camera } = await import('@capacitor/camera')
  const { camera, photos } = await Camera.checkPermissions()
  return (use === 'CAMERA' ? camera : photos) === 'granted'
}

/**
 * On Android, explains why the app needs a permission, because the system asks for permissions without a reason. Throws an error
 * if the user cancels. Callers only need to catch the error if they have something to undo.
 */
export async function showPermissionSpecification(
  title = '提示',
  content = '',
  permission: (typeof permissionNames)[number] | '' = '',
): Promise<void> {
  if (platform !== 'android') return
  const use = permissionNames.find((known) => known === permission)
  if (use && (await isAllowed(use))) return
  if (!(await confirm(content, '继续', { title }))) throw new Cancellation()
}
