import { confirm } from './dialogs'
import { Failure } from './failure'
import { platform } from './system'

const permissionNames = ['CAMERA', 'GALLERY', 'LOCATION', 'RECORD'] as const

interface MicrophonePlugin {
  checkPermissions(): Promise<{ microphone: PermissionState }>
}
let microphonePlugin: MicrophonePlugin | undefined

/** Whether the app may hear the user; "prompt" as long as he has not said. */
export async function readMicrophonePermission(): Promise<PermissionState | undefined> {
  if (platform === 'android') {
    const { registerPlugin } = await import('@capacitor/core')
    microphonePlugin ??= registerPlugin<MicrophonePlugin>('Microphone')
    return (await microphonePlugin.checkPermissions()).microphone
  }
  // Not every browser knows this one.
  const known = navigator.permissions?.query({ name: 'microphone' as PermissionName })
  return (await known?.catch(() => undefined))?.state
}

/** What the user has allowed the app on Android; other systems ask by themselves, with the app's reason. */
async function isAllowed(use: (typeof permissionNames)[number]): Promise<boolean> {
  if (use === 'LOCATION') {
    const { Geolocation } = await import('@capacitor/geolocation')
    // Fails while the phone's location service is off.
    const states = await Geolocation.checkPermissions().catch(() => undefined)
    return states?.coarseLocation === 'granted'
  }
  if (use === 'RECORD') return (await readMicrophonePermission()) === 'granted'
  const { Camera } = await import('@capacitor/camera')
  const { camera, photos } = await Camera.checkPermissions()
  return (use === 'CAMERA' ? camera : photos) === 'granted'
}

/**
 * Says what a permission is for before Android asks for it without a reason. Fails when the user does not go on;
 * a caller that has nothing to put right leaves that uncaught.
 */
export async function showPermissionSpecification(
  title = '提示',
  content = '',
  permission: (typeof permissionNames)[number] | '' = '',
): Promise<void> {
  if (platform !== 'android') return
  const use = permissionNames.find((known) => known === permission)
  if (use && (await isAllowed(use))) return
  if (!(await confirm(content, '继续', { title }))) throw new Failure('permission:fail cancel')
}
