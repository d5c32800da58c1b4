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
 * Whether the user's settings forbid the app to read the position. Call this before a search that the user hasn't asked for, so that
 * he isn't told about his settings each time.
 */
export async function isLocationForbidden(): Promise<boolean> {
  if (isNativeApp) return Boolean(await findLocationProblem())
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  return permission?.state === 'denied'
}

/**
 * Finds the current position, in WGS-84 or in the coordinates of Chinese maps (GCJ-02). If its accuracy in metres is worse than
 * `sufficientAccuracy`, waits a few seconds for a more exact position.
 * If the user refuses, the error is "getLocation:fail auth deny", followed by " for good" if Android won't ask the user again.
 */
export async function readPosition({
  gcj02 = false,
  highAccuracy = false,
  sufficientAccuracy = 100,
} = {}): Promise<Position> {
  // Indoors, phones can need more than 10 seconds to find their position.
  const options = { enableHighAccuracy: highAccuracy, timeout: 30_000, maximumAge: 30_000 }
  try {
    if (platform === 'android') await requestPermissionOnce()
    // On Android, the plug-in needs Google's services, which many phones don't have, so the web view reads the position.
    const read = platform === 'ios' ? readFromPlugin : readFromWebView
    const { latitude, longitude, accuracy, altitude, speed } = await read(options, sufficientAccuracy)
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

/** Milliseconds to wait for a more exact position after the first one. */
const REFINEMENT_TIME = 3000

/**
 * Returns the most exact position of the first seconds. Phones often begin with the position of the mobile network, which can be
 * more than a kilometre away.
 */
const readFromWebView = (options: PositionOptions, sufficientAccuracy: number) =>
  new Promise<Position>((resolve, reject) => {
    let best: Position | undefined
    const end = () => {
      navigator.geolocation.clearWatch(watch)
      resolve(best!)
    }
    const watch = navigator.geolocation.watchPosition(
      ({ coords }) => {
        if (!best) setTimeout(end, REFINEMENT_TIME)
        if (!best || coords.accuracy <= best.accuracy) best = coords
        if (best.accuracy <= sufficientAccuracy) end()
      },
      (error) => {
        if (best) return
        navigator.geolocation.clearWatch(watch)
        reject(error)
      },
      options,
    )
  })

/** Returns an exact position. iPhones wait for it themselves, so the first result is used. */
async function readFromPlugin(options: PositionOptions): Promise<Position> {
  const { Geolocation } = await import('@capacitor/geolocation')
  return (await Geolocation.getCurrentPosition(options)).coords
}
