import { config } from '@/config'
import { confirm, loading } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { send } from '@/platform/http'
import { open } from '@/platform/router'
import { readRecord, readText } from '@/platform/storage'
import { numbered, Refused } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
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

/** The mall's word for a session that has ended, and for a user that it doesn't know. */
const sessionEnded = [60001, 60002]
const notSignedIn = [60003]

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
  quiet,
}: Call): Promise<ReplyEnvelope<Data>> {
  const done = showLoading ? loading(mallText('api.Loading')) : undefined
  const tell = (content: string) => {
    if (quiet) return
    const texts = { title: mallText('api.Tips'), cancelText: mallText('api.cancel') }
    void confirm(content, { ...texts, confirmText: mallText('api.confirm') })
  }
  const place = readRecord<{ longitude?: number; latitude?: number }>('user_location')
  const answer = await send<Partial<ReplyEnvelope<Data>> & { path?: string; error?: string }>({
    url: config.basePath + url,
    method,
    data,
    headers: {
      'tenant-id': config.tenant_id,
      'client-type': 'APP',
      'enterprise-id': '',
      'third-session': readText('third_session') ?? '',
      longitude: place?.longitude ?? '',
      latitude: place?.latitude ?? '',
      cityCode: '',
    },
  })
    .catch((failure: Failure) => {
      tell(mallText('api.tryAgain'))
      throw failure
    })
    .finally(done)

  const { statusCode } = answer
  const reply = numbered(answer.data)
  const code = reply?.code ?? NaN
  if (statusCode === 200) {
    if (code === 0 || code === 200) return reply as ReplyEnvelope<Data>
    if (sessionEnded.includes(code)) toLogin(sessionEnded)
    else if (notSignedIn.includes(code)) toLogin(notSignedIn)
    else tell(reply?.msg || mallText('api.requestError'))
  } else {
    const outage = outages[statusCode]
    const detail = reply?.msg || [reply?.path, reply?.error].filter(Boolean).join(' ')
    tell(outage ? mallText(outage) : mallText('api.error') + detail)
  }
  throw new Refused(reply?.msg, reply)
}

const led = new Map<readonly number[], number>()

/** A burst of such answers opens the login page once. The app's own login stays as it is. */
function toLogin(reason: readonly number[]): void {
  if (Date.now() - (led.get(reason) ?? 0) < 2000) return
  led.set(reason, Date.now())
  open('pages/login/login')
}
