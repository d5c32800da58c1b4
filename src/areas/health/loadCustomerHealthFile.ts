import { unwrap } from '@/api/reply'
import { getCustomerDetail, getCustomerFileDetail } from './api/healthServiceApi'
import type { HealthFileDetail } from './records/healthFile'

/**
 * The health file of a customer. Several people can share an account, a mother and her children: the back end names one file
 * for it, which need not be the one that is cared for. Others have no account, or none that a file is named for.
 */
export async function loadCustomerHealthFile(
  userId?: string,
  fileId?: string,
): Promise<HealthFileDetail | null> {
  const ofAccount = async () => (userId ? unwrap(getCustomerFileDetail(userId)) : null)
  if (!fileId) return ofAccount()
  const file = await ofAccount().catch(() => null)
  return file?.id === fileId ? file : unwrap(getCustomerDetail(fileId))
}
