import { createClient } from '@/api/clients/createClient'
import type { RequestFeedback } from '@/api/clients/createClient'
import { checkReply, ReplyError, readReply, messageIn } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { isEmpty } from '@/common/codes'
import { config } from '@/config'
import { showAlert } from '@/platform/dialogs'
import { sendHttpRequest } from '@/platform/http'
import type { HttpResponse } from '@/platform/http'
import { storedRecord, storedText } from '@/platform/storage'
import { isEnterpriseBuyer, buyerEnterprise } from '@/store/records'
import { translateMallText } from './mallTexts'
import type { MallTextKey } from './mallTexts'

interface Call extends RequestFeedback {
  url: string
  method?: 'GET' | 'POST'
  data?: object
}

/**
 * Error codes for a missing or expired session of the consumer mall. The app never has such a session, so these errors aren't
 * shown and the user stays signed in.
 */
const missingSessionCodes = [60001, 60002, 60003]

const outages: Partial<Record<number, MallTextKey>> = {
  404: 'api.requestError',
  502: 'api.serverMaintenance',
  503: 'api.notStarted',
}

const client = createClient<Call>({
  send({ url, method, data }) {
    const place = storedRecord<{ longitude?: number; latitude?: number }>('user_location')
    return sendHttpRequest({
      url: config.basePath + url,
      method,
      data,
      headers: {
        'tenant-id': config.tenant_id,
        'client-type': 'APP',
        'enterprise-id': (isEnterpriseBuyer() && buyerEnterprise().id) || '',
        'third-session': storedText('third_session') ?? '',
        longitude: place?.longitude ?? '',
        latitude: place?.latitude ?? '',
        cityCode: '',
      },
    })
  },
  parse: (answer) =>
    checkReply(readReply(answer as HttpResponse<ReplyEnvelope>, ({ code }) => !isEmpty(code))),
  createErrorDialog(failure) {
    if (failure instanceof ReplyError && missingSessionCodes.includes(Number(Object(failure.answer).code)))
      return undefined
    const word = failure instanceof ReplyError ? errorText(failure) : translateMallText('api.tryAgain')
    return () =>
      showAlert(word, { title: translateMallText('api.Tips'), confirmText: translateMallText('api.confirm') })
  },
})

/**
 * Sends a request to the consumer mall, the shop system for customers. The mall ignores the app's login, and identifies the
 * caller by tenant and session.
 */
export const mallRequest = <Data>(call: Call): Promise<ReplyEnvelope<Data>> =>
  client<ReplyEnvelope<Data>>({
    writes: call.method === 'POST',
    loadingText: translateMallText('api.Loading'),
    ...call,
  })

function errorText({ statusCode = 200, answer }: ReplyError): string {
  const { path, error } = Object(answer) as { path?: string; error?: string }
  const word = messageIn(answer)
  if (statusCode === 200) return word || translateMallText('api.requestError')
  const outage = outages[statusCode]
  return outage
    ? translateMallText(outage)
    : translateMallText('api.error') + (word || [path, error].filter(Boolean).join(' '))
}
