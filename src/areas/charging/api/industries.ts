import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/** Loads the industries that a company can select. */
export const getIndustry = (): Promise<ReplyEnvelope<{ label: string; value: string }[]>> =>
  restRequest({ url: '/upms/dict/type/industry' })
