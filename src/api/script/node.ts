import { config } from '@/config'
import { getRealTime } from '@/common/dates'
import { send } from '@/platform/http'
import { getUser } from '@/store/service'
import { ask } from '../ask'
import { replyIn } from '../reply'
import { signFields, unsigned } from '../signature'
import type { Fields } from '../signature'

interface NodeReply<Data> {
  /** 0 is success; with -1 `message` says why not. */
  status: number
  message?: string
  data: Data
}

/** This service signs the records inside a request by their text. */
const textOf = (value: unknown) =>
  typeof value === 'object' && value && !Array.isArray(value) ? JSON.stringify(value) : String(value)

/** `store_id` is the shop whose prints it is about. */
async function nodeRequest<Data>(
  path: string,
  own: Fields & { store_id: string },
  { writes = true, loadingText }: { writes?: boolean; loadingText?: string } = {},
): Promise<NodeReply<Data>> {
  const user = getUser()
  const fields = unsigned({
    ...own,
    tenant_id: config.tenant_id,
    timestamp: getRealTime(Date.now(), false),
    ...(user && { user_id: user.id, nickName: user.nickName }),
  })
  const answer = await ask({ writes, showLoading: true, loadingText }, () =>
    send<NodeReply<Data>>({
      url: `${config.basePath}/node/rest/zuka/storePrint/${path}`,
      method: 'POST',
      data: { ...fields, sign: signFields(fields, config.signingKey, textOf) },
      headers: { Accept: 'application/json, text/plain, */*', 'client-type': 'APP' },
    }),
  )
  return replyIn(answer, ({ status }) => status === 0 || status === -1)
}

/** Writes off a scanned code. */
export const verificationCode = (fields: { code: string; store_id: string }) =>
  nodeRequest<unknown>('cancelAfterVerification', fields, { loadingText: '核销中...' })

/** Counts one print. */
export const cancelPrintTime = (fields: { store_id: string }) =>
  nodeRequest<unknown>('cancelPrintTime', fields)

/** How often the shop may still print. */
export const getPrintInfo = (fields: { store_id: string }) =>
  nodeRequest<{ data: { available_times: number } }>('getOne', fields, { writes: false })
