import { isEmpty } from '@/common/codes'
import { config } from '@/config'
import { inform } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { send } from '@/platform/http'
import type { Answer } from '@/platform/http'
import { readRecord, readText } from '@/platform/storage'
import { buysAsEnterprise, enterprise } from '@/store/records'
import { ask, isForPage, isQuiet } from '@/api/ask'
import { checkReply, replyIn, told, wordIn } from '@/api/reply'
import type { Refused, ReplyEnvelope } from '@/api/reply'
import { mallText } from './mallTexts'
import type { MallKey } from './mallTexts'

interface Call {
  url: string
  method?: 'GET' | 'POST'
  data?: object
  showLoading?: boolean
  /** Shows nothing when it fails. */
  quiet?: boolean
}

/** The mall's own session has ended, or it knows none. The app never has one: whoever is signed in here stays so. */
const withoutSession = [60001, 60002, 60003]

const outages: Partial<Record<number, MallKey>> = {
  404: 'api.requestError',
  502: 'api.serverMaintenance',
  503: 'api.notStarted',
}

/** The consumer mall's services. They know the caller by tenant and session, not by the app's login. */
export async function request<Data>({
  url,
  method,
  data,
  showLoading,
  quiet = isQuiet(),
}: Call): Promise<ReplyEnvelope<Data>> {
  const isSilent = quiet || isForPage()
  const tell = (content: string) => {
    if (isSilent) return
    void inform(content, { title: mallText('api.Tips'), confirmText: mallText('api.confirm') })
  }
  const place = readRecord<{ longitude?: number; latitude?: number }>('user_location')
  const waiting = { writes: method === 'POST', showLoading, quiet, loadingText: mallText('api.Loading') }
  const answer = await ask(waiting, () =>
    send<ReplyEnvelope<Data>>({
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
    }),
  ).catch((failure: Failure) => {
    if (failure.isLost) throw failure
    tell(mallText('api.tryAgain'))
    throw isSilent ? failure : told(failure)
  })

  try {
    return checkReply(replyIn(answer, ({ code }) => !isEmpty(code)))
  } catch (failure) {
    if (withoutSession.includes(Number(answer.data?.code))) throw failure
    tell(wordFor(answer))
    throw isSilent ? failure : told(failure as Refused)
  }
}

function wordFor({ statusCode, data }: Answer): string {
  const { path, error } = Object(data) as { path?: string; error?: string }
  const word = wordIn(data)
  if (statusCode === 200) return word || mallText('api.requestError')
  const outage = outages[statusCode]
  return outage ? mallText(outage) : mallText('api.error') + (word || [path, error].filter(Boolean).join(' '))
}
