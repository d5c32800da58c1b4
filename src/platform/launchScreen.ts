import { isNativeApp } from './system'
import { markUpdateAsWorking } from './updatePackages'

let resolveFirstPageShown: () => void

/** Resolves when the first page is shown. */
export const firstPageShown = new Promise<void>((resolve) => (resolveFirstPageShown = resolve))

/** Removes the launch screens of the web page and of the phone. Call this when the first page is shown. */
export function hideLaunchScreen(): void {
  const launch = document.getElementById('launch')
  if (!launch) return
  launch.remove()
  resolveFirstPageShown()
  if (!isNativeApp) return
  markUpdateAsWorking()
  void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}
