import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'

/** Somebody who has joined through an invitation. */
interface SharedAccount {
  pic_url?: string | null
  name: string
  create_time: string
}

export const getShareAccount = (worker_id: string): Promise<ScriptReply<SharedAccount[] | null>> =>
  workOrderRequest(
    'OrderMatching.worker_GetShareAccount',
    { worker_id },
    { httpMethod: 'POST', writes: false },
  )
