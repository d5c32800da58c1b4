import { parseWebUrl } from './addresses'
import { toast } from './dialogs'
import { open } from './router'

/** Web addresses that the app itself has opened since its start. */
const openedUrls = new Set<string>()

/**
 * Shows a web page inside the app. Only use this for addresses from the app or its back ends, because a page from a link or a
 * scanned code could pretend to be a part of the app.
 */
export function openWebPage({ title, address }: { title: string; address: string }): void {
  const url = parseWebUrl(address)
  if (!url) return toast('链接无效，无法打开')
  openedUrls.add(url)
  open('pages/public/webview/webview', { title, type: 'webLine', url })
}

/**
 * Whether the app itself has opened this web address. Other addresses could come from a manipulated link, so they aren't safe.
 */
export const hasAppOpenedWebPage = (address: string): boolean => openedUrls.has(address)
