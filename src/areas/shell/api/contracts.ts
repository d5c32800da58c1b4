import { scriptRequest } from '@/api/clients/signed'
import { config } from '@/config'

/** The contract that the user has signed last; its file stands at an address. */
export const getSignList = (user_id: string) =>
  scriptRequest<{ list?: { singning_result_url?: string }[] } | null>(
    'SigningClient.SignList',
    { market: config.signingMarket, page: 1, limit: 1, user_id },
    { httpMethod: 'POST', route: '/signing/router/rest', writes: false },
  )
