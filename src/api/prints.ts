import { getRealTime } from '@/common/dates'
import { config } from '@/config'
import { sendHttpRequest } from '@/platform/http'
import type { HttpResponse } from '@/platform/http'
import { getUser } from '@/store/service'
import { createClient } from './clients/createClient'
import type { RequestFeedback } from './clients/createClient'
import { signFields, withoutSignature } from './clients/signature'
import type { Fields } from './clients/signature'
import { readReply } from './reply'

interface PrintReply<Data = unknown> {
  /** 0 is success; with -1 `message` says why not. */
  status: number
  message?: string
  data: Data
}

/** This service signs the records inside a request by their text. */
const toTextForSigning = (value: unknown) =>
  typeof value === 'object' && value && !Array.isArray(value) ? JSON.stringify(value) : String(value)

interface Call extends RequestFeedback {
  path: string
  /** `store_id` is the shop whose prints it is about. */
  own: Fields & { store_id: string }
}

const client = createClient<Call>({
  send({ path, own }) {
    const user = getUser()
    const fields = withoutSignature({
      ...own,
      tenant_id: config.tenant_id,
      timestamp: getRealTime(Date.now(), false),
      ...(user && { user_id: user.id, nickName: user.nickName }),
    })
    return sendHttpRequest({
      url: `${config.basePath}/node/rest/zuka/storePrint/${path}`,
      method: 'POST',
      data: { ...fields, sign: signFields(fields, config.signingKey, toTextForSigning) },
      headers: { Accept: 'application/json, text/plain, */*', 'client-type': 'APP' },
    })
  },
  parse: (answer) =>
    readReply(answer as HttpResponse<PrintReply>, ({ status }) => status === 0 || status === -1),
})

const printRequest = <Data>(
  path: string,
  own: Call['own'],
  { writes = true, loadingText }: RequestFeedback = {},
) => client<PrintReply<Data>>({ writes, loadingText, path, own })

/** The shop whose remaining prints are counted. */
interface PrintQuotaOwner {
  store_id: string
}

interface PrintQuota {
  available_times: number
}

/** Redeems a scanned code. */
export const verificationCode = (fields: { code: string; store_id: string }): Promise<PrintReply<unknown>> =>
  printRequest<unknown>('cancelAfterVerification', fields, { loadingText: '核销中...' })

/** Takes one print off the shop's quota. */
export const cancelPrintTime = (shopThatPrinted: PrintQuotaOwner): Promise<PrintReply<unknown>> =>
  printRequest<unknown>('cancelPrintTime', { ...shopThatPrinted })

/** How often the shop may still print. */
export const getPrintInfo = (shop: PrintQuotaOwner): Promise<PrintReply<{ data: PrintQuota }>> =>
  printRequest<{ data: PrintQuota }>('getOne', { ...shop }, { writes: false })
