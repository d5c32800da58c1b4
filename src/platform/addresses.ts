import { toast } from './dialogs'
import { isNativeApp, platform } from './system'

/**
 * Checks and normalises a web address. Returns undefined for invalid addresses, and for addresses of scripts, files or other
 * apps.
 */
export function parseWebUrl(text: string): string | undefined {
  try {
    const { protocol, href } = new URL(text)
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}

/** Opens a web address. The installed app shows the web page in a browser view above the app. Browsers open a new tab. */
export async function openInAppBrowser(address: string): Promise<void> {
  const url = parseWebUrl(address)
  if (!url) return toast('链接无效，无法打开')
  if (!isNativeApp) return void window.open(url, '_blank', 'noopener')
  const { Browser } = await import('@capacitor/browser')
  await Browser.open({ url })
}

/**
 * Whether the app can embed other web pages. False on iPhones, where an embedded page could use the phone's plug-ins just like
 * the app.
 */
export const canEmbedWebPages = platform !== 'ios'

/** Opens a web address in the phone's own browser, which can open the pages of app stores. */
export function openOutsideApp(address: string): void {
  const url = parseWebUrl(address)
  if (!url) toast('链接无效，无法打开')
  // In the installed app, this doesn't close the app, because the phone opens other web pages in its own browser.
  else if (isNativeApp) location.assign(url)
  else window.open(url, '_blank', 'noopener')
}
