import { config } from '@/config'
import { parseWebUrl } from '@/platform/addresses'
import { hasAppOpenedWebPage } from '@/platform/webPages'
import { contractSigningUrl } from '@/store/records'

export interface WebPage {
  address: string
  /**
   * Whether the app can show the page below its own title bar. Pages from external links aren't trusted, because anyone can
   * choose the address and title in such a link.
   */
  isTrusted: boolean
}

/**
 * Returns the web page for a `type`, e.g. the privacy policy. The `type` comes from a link, so only the types listed here are
 * allowed. Otherwise, a link could read any setting of the app, including secret ones.
 */
export function resolveWebPageByType(
  type: string | undefined,
  webLineUrl: string | undefined,
): WebPage | undefined {
  const ours = new Map([
    ['protocolUrl', config.protocolUrl],
    ['privacyPolicyUrl', config.privacyPolicyUrl],
  ]).get(type ?? '')
  const given = type === 'sign' ? contractSigningUrl() : type === 'webLine' ? webLineUrl : undefined
  const address = parseWebUrl(ours ?? given ?? '')
  return address ? { address, isTrusted: ours !== undefined || hasAppOpenedWebPage(address) } : undefined
}
