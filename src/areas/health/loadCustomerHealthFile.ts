import { unwrap } from '@/api/reply'
import { getCustomerDetail, getCustomerFileDetail } from './api/healthServiceApi'
import type { HealthFileDetail } from './records/healthFile'

/**
 * Loads the health file of a customer. Several people can share an account, e.g. a mother and her children, but the back end
 * returns only one file per account. If this file belongs to another person, or if there is no account, the customer's file is
 * loaded by its id.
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
