import { parseWebUrl } from './addresses'
import { toast } from './dialogs'
import { open } from './router'

/** What the app itself has opened since it started. */
const openedUrls = new Set<string>()

/**
 * Shows a web page inside the app. For addresses that the app or its back ends give, never for one from a link or a
 * scanned code: whoever made that could pass his page off as a part of the app.
 */
export function openWebPage({ title, address }: { title: string; address: string }): void {
  const url = parseWebUrl(address)
  if (!url) return toast('链接无效，无法打开')
  openedUrls.add(url)
  open('pages/public/webview/webview', { title, type: 'webLine', url })
}

/** Whether the app vouches for the address. A link can name any, and so can the query of a page after a reload. */
export const hasAppOpenedWebPage = (address: string): boolean => openedUrls.has(address)
