import { config } from '@/config'
import { parseWebUrl } from '@/platform/addresses'
import { hasAppOpenedWebPage } from '@/platform/webPages'
import { contractSigningUrl } from '@/store/records'

export interface WebPage {
  address: string
  /** Whether it may stand under the app's bar. Whoever makes a link chooses its address and title. */
  isTrusted: boolean
}

/** The web page that a query names by its `type`. Settings other than these are secret, or no pages. */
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
