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
  /** 0: success, -1: refused, with the reason in `message`. */
  status: number
  message?: string
  data: Data
}

/** Converts a field's value to text for the signature. Unlike other services, the print service signs objects as JSON. */
const toTextForSigning = (value: unknown) =>
  typeof value === 'object' && value && !Array.isArray(value) ? JSON.stringify(value) : String(value)

interface Call extends RequestFeedback {
  path: string
  /** Fields of the request. `store_id` is the shop whose prints are counted. */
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

interface PrintQuotaOwner {
  store_id: string
}

interface PrintQuota {
  available_times: number
}

/** Marks a scanned QR code as redeemed. */
export const verificationCode = (fields: { code: string; store_id: string }): Promise<PrintReply<unknown>> =>
  printRequest<unknown>('cancelAfterVerification', fields, { loadingText: '核销中...' })

/** Reduces the shop's number of remaining prints by one. Call this after a successful print. */
export const cancelPrintTime = (shopThatPrinted: PrintQuotaOwner): Promise<PrintReply<unknown>> =>
  printRequest<unknown>('cancelPrintTime', { ...shopThatPrinted })

/** Loads the number of prints that the shop has left. */
export const getPrintInfo = (shop: PrintQuotaOwner): Promise<PrintReply<{ data: PrintQuota }>> =>
  printRequest<{ data: PrintQuota }>('getOne', { ...shop }, { writes: false })
