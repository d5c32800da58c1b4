import type { Worker } from '../api/workers'
import { listIn } from './lists'

export type Credential = '保险单' | '职业证件'

/** The pictures that prove a worker's insurance and his certificates. */
export const credentialsOf = ({
  policy_url,
  certificate_url,
}: Pick<Worker, 'policy_url' | 'certificate_url'>): Record<Credential, string[]> => ({
  保险单: listIn(policy_url),
  职业证件: listIn(certificate_url),
})
