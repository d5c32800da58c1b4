import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'

/** A person who has registered with the user's invitation. */
interface InvitedAccount {
  pic_url?: string | null
  name: string
  create_time: string
}

export const getInvitedAccounts = (worker_id: string): Promise<ScriptReply<InvitedAccount[] | null>> =>
  workOrderRequest(
    'OrderMatching.worker_GetShareAccount',
    { worker_id },
    { httpMethod: 'POST', writes: false },
  )
