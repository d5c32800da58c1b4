import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/** The branches of trade that a company can be in. */
export const getIndustry = (): Promise<ReplyEnvelope<{ label: string; value: string }[]>> =>
  restRequest({ url: '/upms/dict/type/industry' })
