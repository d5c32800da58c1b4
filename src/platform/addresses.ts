import { log } from './log'
import { isNativeApp, platform } from './system'

/** The address when it leads to the web; nothing for scripts, files, other apps and what is no address. */
export function parseWebUrl(text: string): string | undefined {
  try {
    const { protocol, href } = new URL(text)
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}

/** Opens a web address in the browser view that phones show over an app, or in a new tab. */
export async function openInAppBrowser(address: string): Promise<void> {
  const url = parseWebUrl(address)
  if (!url) return log('addresses', 'not a web address, left closed')
  if (!isNativeApp) return void window.open(url, '_blank', 'noopener')
  const { Browser } = await import('@capacitor/browser')
  await Browser.open({ url })
}

/** On an iPhone whatever stands in a frame can call the phone's plug-ins, as the app does. */
export const canEmbedWebPages = platform !== 'ios'

/** Leaves the app for a web address: the phone's own browser knows the pages of app stores. */
export function openOutsideApp(address: string): void {
  const url = parseWebUrl(address)
  if (!url) log('addresses', 'not a web address, not followed')
  // The phone hands over whatever is not the app's own, which stays as it is.
  else if (isNativeApp) location.assign(url)
  else window.open(url, '_blank', 'noopener')
}
