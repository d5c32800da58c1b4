import type { PageQuery } from '@/common/query'
import { config } from '@/config'

/** How the web page host is asked for an agreement: by the address that the settings hold, else by the tenant's article. */
const agreementQuery = (
  title: string,
  type: 'protocolUrl' | 'privacyPolicyUrl',
  id: string,
  articleType: number,
) => (config[type] ? { title, url: 'config', type } : { title, id, articleType }) satisfies PageQuery

export const agreements = {
  user: agreementQuery('用户协议', 'protocolUrl', config.protocolId, 7),
  privacy: agreementQuery('隐私政策', 'privacyPolicyUrl', config.privacyPolicyId, 6),
}
