/*
 * Loads paid consultations and the questions customers asked in them, and sends comments on such
 * questions. The consultation list goes through the REST client, while questions and comments
 * share a helper that adds the tenant to a legacy POST request. That helper marks a request as
 * reading unless `writes` is passed, so one that changes data has to pass it.
 */
import { legacyUrlTable, legacyRequest } from '@/api/clients/legacy'
import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { config } from '@/config'
import type { PaidConsultation, Question } from '../records/consultation'

export const serviceOrderList = (fields: {
  technician_user_id?: string
  page: number
  limit: number
}): Promise<ScriptReply<{ list: PaidConsultation[]; count: number } | null>> =>
  restRequest<unknown, ScriptReply<{ list: PaidConsultation[]; count: number } | null>>({
    url: '/php/router/rest',
    method: 'POST',
    writes: false,
    data: { tenant_id: config.tenant_id, method: 'appoint.serviceOrderList', ...fields },
  })

/** Sends a request to the back end for posts and comments, which expects records as JSON text. */
const communityRecordRequest = <Data>(
  method: string,
  fields: Record<string, string | undefined>,
  writes = false,
) =>
  legacyRequest<ScriptReply<Data | null>>(
    legacyUrlTable.GET_ZIXUN_LIST,
    { method, ...fields, tenant_id: config.communityTenantId || config.tenant_id },
    { httpMethod: 'POST', writes },
  )

/** Returns a customer's questions in a consultation, latest first. */
export async function getConsultationQuestions(
  user_id: string | undefined,
  order_id: string,
): Promise<Question[]> {
  // The first request returns only ids; the second one below turns them into the questions
  // themselves.
  const ids = await unwrap(
    communityRecordRequest<{ dynamic_ids?: { dynamic_id: string }[] | null }>(
      'community.getOrderDynamicIds',
      {
        user_id,
        order_id,
      },
    ),
  )
  const dynamic_id = (ids?.dynamic_ids ?? []).map((post) => post.dynamic_id)
  // A consultation without questions ends here, which saves a request with an empty id list.
  if (!dynamic_id.length) return []
  const condition = JSON.stringify({ dynamic_id })
  const posts = await unwrap(
    communityRecordRequest<{ list?: Question[] | null }>('community.getCommunityDynamicList', { condition }),
  )
  // The order is the back end's, as nothing is sorted here.
  return posts?.list ?? []
}

/**
 * The comment travels as JSON text in one field, beside `user_id`.
 */
export const addCommunityComment = (
  user_id: string | undefined,
  comment: { dynamic_id: string; comment: string; parent_id: 0 },
): Promise<ScriptReply<unknown>> =>
  communityRecordRequest('community.addCommunityComment', { user_id, comment: JSON.stringify(comment) }, true)
