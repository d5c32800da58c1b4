import { isNativeApp } from './system'

export async function vibrate(): Promise<void> {
  if (isNativeApp) {
    const { Haptics } = await import('@capacitor/haptics')
    await Haptics.vibrate({ duration: 400 })
  }
  // Browsers only vibrate after the user has touched the page. An earlier attempt would only log an error.
  else if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(400)
}
