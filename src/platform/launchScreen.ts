import { isNativeApp } from './system'
import { markUpdateAsWorking } from './updatePackages'

let resolveFirstPageShown: () => void

/** Resolves when a page stands for the first time. */
export const firstPageShown = new Promise<void>((resolve) => (resolveFirstPageShown = resolve))

/** Takes the launch screen away, the browser's and the phone's, now that a page stands behind it. */
export function hideLaunchScreen(): void {
  const launch = document.getElementById('launch')
  if (!launch) return
  launch.remove()
  resolveFirstPageShown()
  if (!isNativeApp) return
  markUpdateAsWorking()
  void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}
