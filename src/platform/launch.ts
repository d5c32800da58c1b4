import { onPhone } from './system'

/** Takes the launch screen away, the browser's and the phone's, now that a page stands behind it. */
export function endLaunch(): void {
  const launch = document.getElementById('launch')
  if (!launch) return
  launch.remove()
  if (onPhone) void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}
