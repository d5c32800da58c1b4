import { Failure } from './failure'
import { toGcj02 } from './gcj02'
import { isNativeApp, platform } from './system'

export interface Position {
  latitude: number
  longitude: number
  accuracy: number
  altitude: number | null
  speed: number | null
}

/**
 * Returns why the app can't read the position. Always returns undefined in a browser, where the reason is only known after a
 * failed attempt.
 */
export async function findLocationProblem(): Promise<'service off' | 'denied' | undefined> {
  if (!isNativeApp) return undefined
  const { Geolocation } = await import('@capacitor/geolocation')
  try {
    const { coarseLocation } = await Geolocation.checkPermissions()
    return coarseLocation === 'denied' ? 'denied' : undefined
  } catch {
    return 'service off'
  }
}

/**
 * Reads the current position once, in WGS-84 or in the coordinates of Chinese maps (GCJ-02). If the user refuses, the error is
 * "getLocation:fail auth deny", followed by " for good" if Android won't ask the user again.
 */
export async function readPosition({ gcj02 = false, highAccuracy = false } = {}): Promise<Position> {
  const options = { enableHighAccuracy: highAccuracy, timeout: 10_000 }
  try {
    if (platform === 'android') await requestPermissionOnce()
    // On Android, the plug-in needs Google's services, which many phones don't have, so the web view reads the position.
    const read = platform === 'ios' ? readFromPlugin : readFromWebView
    const { latitude, longitude, accuracy, altitude, speed } = (await read(options)).coords
    const place = gcj02 ? toGcj02({ latitude, longitude }) : { latitude, longitude }
    return { ...place, accuracy, altitude, speed }
  } catch (error) {
    const reason = errorSuffixes[String((error as { code?: unknown }).code)] ?? ''
    throw new Failure(`getLocation:fail${reason}`, { cause: error })
  }
}

/** Endings of the error message. The keys are error codes of the web view and the plug-in, and permission states of Android. */
const errorSuffixes: Partial<Record<string, string>> = {
  1: ' auth deny',
  3: ' timeout',
  'prompt-with-rationale': ' auth deny',
  denied: ' auth deny for good',
  'OS-PLUG-GLOC-0003': ' auth deny',
  'OS-PLUG-GLOC-0008': ' auth deny',
  'OS-PLUG-GLOC-0010': ' timeout',
}

let permissionRequest: Promise<void> | undefined

/**
 * Requests the location permission on Android. The web view would also ask for the permission, but doesn't report a permanent
 * refusal. Parallel calls share one request, because Android shows only one request at a time.
 */
const requestPermissionOnce = () =>
  (permissionRequest ??= requestPermission().finally(() => (permissionRequest = undefined)))

async function requestPermission(): Promise<void> {
  const { Geolocation } = await import('@capacitor/geolocation')
  let { coarseLocation } = await Geolocation.checkPermissions()
  if (coarseLocation !== 'granted') ({ coarseLocation } = await Geolocation.requestPermissions())
  if (coarseLocation !== 'granted') throw Object.assign(new Error('not allowed'), { code: coarseLocation })
}

const readFromWebView = (options: PositionOptions) =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, options),
  )

async function readFromPlugin(options: PositionOptions) {
  const { Geolocation } = await import('@capacitor/geolocation')
  return Geolocation.getCurrentPosition(options)
}
