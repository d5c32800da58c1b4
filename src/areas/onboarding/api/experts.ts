/*
 * Loads expert categories and, page by page, the experts of one category. Both requests go through
 * `requestList`, which sends them as POST but marks them as not writing. The types allow null for
 * the reply's data as well as a null or missing `list`, so callers need a fallback for both.
 */
import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code, Switch } from '@/common/codes'

interface ExpertCategory {
  id: string
  name: string
}

/** An expert whom service workers can ask for help. */
interface Expert {
  pic_url?: string | null
  name: string
  online?: Switch
  description?: string | null
  phone_mob?: string | null
}

/**
 * `writes: false` has to be stated because the POST method alone doesn't show that the request
 * only reads.
 */
const requestList = <Row>(method: string, fields: Record<string, Code>) =>
  scriptRequest<{ list?: Row[] | null } | null>(method, fields, { httpMethod: 'POST', writes: false })

/** Loads the first 20 categories of experts. */
export const getExpertTeamCateList = (): Promise<
  ScriptReply<{ list?: ExpertCategory[] | null | undefined } | null>
> => requestList<ExpertCategory>('OrderMatching.worker_ExpertTeamCateList', { page: 1, limit: 20 })

export const getExpertTeamList = (fields: {
  page: number
  limit: number
  cate_id: string
}): Promise<ScriptReply<{ list?: Expert[] | null | undefined } | null>> =>
  requestList<Expert>('OrderMatching.worker_ExpertTeamList', { ...fields, is_app: 1 })
