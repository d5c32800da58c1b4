import { config } from '@/config'
import { readJson } from '@/common/json'
import { send } from '@/platform/http'
import { legacyUser } from '@/store/records'
import { ask } from '../ask'
import { numbered, Refused, replyIn } from '../reply'
import type { Fields } from '../signature'
import { checkLegacyLogin, form, getStoreId, signed, timestamp } from './signed'

/** `status` 0 is success, 999 a real-name check that is done already. */
export interface LegacyReply<Data = unknown> {
  status: number
  msg?: string
  data: Data
}

/** The answers of the legacy back end carry the reply as text. */
export function unwrapped<Reply>(body: unknown): Reply {
  const { resulet } = Object(body) as { resulet?: string }
  try {
    return numbered(resulet ? readJson(resulet) : body) as Reply
  } catch {
    throw new Refused('服务器返回的数据有误，请稍后重试', body)
  }
}

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** Whether it changes something, where the method doesn't tell. */
  writes?: boolean
}

/** The signed form that the legacy back end takes. Every answer is handed over, the caller tests it. */
export async function request<Reply = LegacyReply>(
  url: string,
  fields: Fields = {},
  { httpMethod = 'GET', writes = httpMethod === 'POST' }: Options = {},
): Promise<Reply> {
  const answer = await ask({ writes, showLoading: true }, () =>
    send({
      url,
      topic: /act=\w+/.exec(url)?.[0],
      method: httpMethod,
      data: {
        ...signed({ ...fields, newSas: 1, t: timestamp() }),
        store_id: getStoreId(),
        tenant_id: fields.tenant_id ?? getStoreId(),
      },
      headers: { storeid: getStoreId(), 'Content-Type': form, ...legacyUser().user_token_list },
    }),
  )
  return checkLegacyLogin(replyIn({ ...answer, data: unwrapped<Reply>(answer.data) }))
}

const legacy = (app: string, act: string) => `${config.basePath}/newapi/index.php?app=${app}&act=${act}`

export const legacyUrlTable = {
  CALC_TO_ACCOUNT: legacy('withdraw', 'deduction'),
  SURPLUS_TO_CASH: legacy('withdraw', 'money_outcome_apply'),
  ADD_REAL_NAME: legacy('withdraw', 'userRealName'),
  UNFINISHED_COIN_LIST: legacy('coin', 'unfinished_coin_list'),
  coin_info: legacy('coin', 'coin_use_list'),
  my_coin: legacy('coin', 'my_coin'),
  GET_USER_INCOME_INDEX: legacy('income', 'userIncomeCollect'),
  GET_AGENT_SHOP_LIST: legacy('store_shop', 'list'),
  ORDERMSG_LIST: legacy('order', 'list'),
  GET_INVOICE_APPLY_LIST: legacy('orderInvoice', 'list'),
  GET_ARTICLE_VAGUE: legacy('article', 'getArticleList'),
  FILE_UPLOADS: legacy('storeImage', 'new_file_uploads'),
  GET_ZIXUN_LIST: config.basePath + config.endpoints.community,
}

/** The same reply, if it is a success: lists and records know refusals by another field. */
export async function accepted<Data>(answer: Promise<LegacyReply<Data>>): Promise<LegacyReply<Data>> {
  const reply = await answer
  if (reply.status !== 0) throw new Refused(reply.msg, reply)
  return reply
}

/** Finds articles by their title. */
export const getArticle4Vague = <Article>(title: string) =>
  accepted(
    request<LegacyReply<{ list: Article[] }>>(legacyUrlTable.GET_ARTICLE_VAGUE, { searchTitle: title }),
  )
