import type { Worker } from '../api/workers'
import { parseList } from './parseList'

export type Credential = '保险单' | '职业证件'

/** Returns the pictures of a worker's insurance policies and certificates, by title. */
export const credentialPictures = ({
  policy_url,
  certificate_url,
}: Pick<Worker, 'policy_url' | 'certificate_url'>): Record<Credential, string[]> => ({
  保险单: parseList(policy_url),
  职业证件: parseList(certificate_url),
})
