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

/** What keeps this app from the position; a browser tells it only with the reading. */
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
 * One reading, in WGS-84 or in the coordinates of Chinese maps. A refusal fails with "getLocation:fail auth deny", and
 * " for good" behind it when Android will not ask the user again.
 */
export async function readPosition({ gcj02 = false, highAccuracy = false } = {}): Promise<Position> {
  const options = { enableHighAccuracy: highAccuracy, timeout: 10_000 }
  try {
    if (platform === 'android') await requestPermissionOnce()
    // On Android the plug-in needs Google's services, which many phones lack; the web view does without.
    const read = platform === 'ios' ? readFromPlugin : readFromWebView
    const { latitude, longitude, accuracy, altitude, speed } = (await read(options)).coords
    const place = gcj02 ? toGcj02({ latitude, longitude }) : { latitude, longitude }
    return { ...place, accuracy, altitude, speed }
  } catch (error) {
    const reason = errorSuffixes[String((error as { code?: unknown }).code)] ?? ''
    throw new Failure(`getLocation:fail${reason}`, { cause: error })
  }
}

/** By the codes of the web view and of the plug-in, and by Android's answers. */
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

/** The web view would ask by itself, but not tell a last refusal. Android asks one question at a time. */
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
