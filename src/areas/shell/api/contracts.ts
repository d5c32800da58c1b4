import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import { config } from '@/config'

/** The contract that the user has signed last; its file stands at an address. */
export const getSignList = (
  user_id: string,
): Promise<ScriptReply<{ list?: { singning_result_url?: string }[] } | null>> =>
  scriptRequest(
    'SigningClient.SignList',
    { market: config.signingMarket, page: 1, limit: 1, user_id },
    { httpMethod: 'POST', route: '/signing/router/rest', writes: false },
  )
