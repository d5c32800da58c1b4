import type { PageQuery } from '@/common/query'
import { config } from '@/config'

/**
 * Returns the parameters with which an agreement is opened: the configured web address, or the tenant's article if no address is
 * configured.
 */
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
