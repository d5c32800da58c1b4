import { createClient } from '@/api/clients/createClient'
import type { Waiting } from '@/api/clients/createClient'
import { checkReply, Refused, replyIn, messageIn } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { isEmpty } from '@/common/codes'
import { config } from '@/config'
import { inform } from '@/platform/dialogs'
import { send } from '@/platform/http'
import type { Answer } from '@/platform/http'
import { readRecord, readText } from '@/platform/storage'
import { buysAsEnterprise, enterprise } from '@/store/records'
import { mallText } from './mallTexts'
import type { MallKey } from './mallTexts'

interface Call extends Waiting {
  url: string
  method?: 'GET' | 'POST'
  data?: object
}

/** The mall's own session has ended, or it knows none. The app never has one: whoever is signed in here stays so. */
const withoutSession = [60001, 60002, 60003]

const outages: Partial<Record<number, MallKey>> = {
  404: 'api.requestError',
  502: 'api.serverMaintenance',
  503: 'api.notStarted',
}

const client = createClient<Call>({
  send({ url, method, data }) {
    const place = readRecord<{ longitude?: number; latitude?: number }>('user_location')
    return send({
      url: config.basePath + url,
      method,
      data,
      headers: {
        'tenant-id': config.tenant_id,
        'client-type': 'APP',
        'enterprise-id': (buysAsEnterprise() && enterprise().id) || '',
        'third-session': readText('third_session') ?? '',
        longitude: place?.longitude ?? '',
        latitude: place?.latitude ?? '',
        cityCode: '',
      },
    })
  },
  judge: (answer) => checkReply(replyIn(answer as Answer<ReplyEnvelope>, ({ code }) => !isEmpty(code))),
  tell(failure) {
    if (failure instanceof Refused && withoutSession.includes(Number(Object(failure.answer).code)))
      return undefined
    const word = failure instanceof Refused ? wordFor(failure) : mallText('api.tryAgain')
    return () => inform(word, { title: mallText('api.Tips'), confirmText: mallText('api.confirm') })
  },
})

/** The consumer mall's services. They know the caller by tenant and session, not by the app's login. */
export const mallRequest = <Data>(call: Call) =>
  client<ReplyEnvelope<Data>>({
    writes: call.method === 'POST',
    loadingText: mallText('api.Loading'),
    ...call,
  })

function wordFor({ statusCode = 200, answer }: Refused): string {
  const { path, error } = Object(answer) as { path?: string; error?: string }
  const word = messageIn(answer)
  if (statusCode === 200) return word || mallText('api.requestError')
  const outage = outages[statusCode]
  return outage ? mallText(outage) : mallText('api.error') + (word || [path, error].filter(Boolean).join(' '))
}
