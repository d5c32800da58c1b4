import { approvePackage } from './packages'
import { isNativeApp } from './system'

let tell: () => void

/** Resolves when a page stands for the first time. */
export const launched = new Promise<void>((resolve) => (tell = resolve))

/** Takes the launch screen away, the browser's and the phone's, now that a page stands behind it. */
export function endLaunch(): void {
  const launch = document.getElementById('launch')
  if (!launch) return
  launch.remove()
  tell()
  if (!isNativeApp) return
  approvePackage()
  void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}
