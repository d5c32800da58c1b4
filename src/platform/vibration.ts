import { isNativeApp } from './system'

/** One long vibration. */
export async function vibrate(): Promise<void> {
  if (isNativeApp) {
    const { Haptics } = await import('@capacitor/haptics')
    await Haptics.vibrate({ duration: 400 })
  }
  // A browser that nobody has touched yet refuses, and complains in its console.
  else if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(400)
}
