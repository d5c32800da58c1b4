/*
 * Loads the user's latest signed contract, takes the address from the first list entry and opens
 * it as a document.
 */
import { ReplyError, unwrap } from '@/api/reply'
import { parseWebUrl } from '@/platform/addresses'
import { toast } from '@/platform/dialogs'
import { openFileByUrl } from '@/platform/documents'
import { getLatestSignedContract } from './api/contracts'

/** Opens the latest contract that the user has signed. */
export async function getMyContract(userId: string): Promise<void> {
  // A back-end message is kept if it isn't empty. Any other failure gets the general text.
  const signed = await unwrap(getLatestSignedContract(userId)).catch((failure: Error) => {
    throw new ReplyError((failure instanceof ReplyError && failure.message) || '未获取合同')
  })
  const address = parseWebUrl(signed?.list?.[0]?.singning_result_url ?? '')
  if (!address) return toast('暂无签署合同')
  await openFileByUrl(address, '合同')
}
