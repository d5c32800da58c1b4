import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import { config } from '@/config'

export interface SignedContract {
  /** Address of the contract file. */
  singning_result_url?: string
}

export const getLatestSignedContract = (
  user_id: string,
): Promise<ScriptReply<{ list?: [latest?: SignedContract] } | null>> =>
  scriptRequest(
    'SigningClient.SignList',
    { market: config.signingMarket, page: 1, limit: 1, user_id },
    { httpMethod: 'POST', route: '/signing/router/rest', writes: false },
  )
