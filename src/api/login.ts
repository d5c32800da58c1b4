import { queryText } from '@/common/query'
import { config } from '@/config'
import type { TokenRecord } from '@/store/service'
import { guestRequest } from './clients/guest'
import type { ReplyEnvelope } from './reply'

/** A sign-in that the back end refuses may come as such an answer too: without `id`, with `msg`. */
type TokenAnswer = TokenRecord & { msg?: string }

const signIn = (
  url: string,
  query: object,
  options: { quiet?: boolean; timeout?: number; createsAccount?: boolean } = {},
) => guestRequest<TokenAnswer>({ ...options, method: 'POST', url: `${url}?${queryText({ ...query })}` })

/** The captcha's address, once the key that the app has drawn for it follows. */
export const randomStr = `${config.basePath}/code?randomStr=`

export const loginByUsername = ({
  username,
  password,
  randomStr,
  code,
}: {
  username: string
  /** As `encryption` gives it. */
  password: string
  randomStr: string
  code: string
}): Promise<TokenAnswer> =>
  signIn('/auth/oauth/token', {
    username,
    password,
    randomStr,
    code,
    grant_type: 'password',
    scope: 'server',
  })

/** Other requests wait for it, so it waits less than they do. */
export const refreshToken = (refresh_token: string): Promise<TokenAnswer> =>
  signIn(
    '/auth/oauth/token',
    { refresh_token, grant_type: 'refresh_token', scope: 'server' },
    { quiet: true, timeout: 10_000 },
  )

export const loginByPhone = (phone: string, code: string): Promise<TokenAnswer> =>
  signIn('/auth/phone/token/sms', { phone, code, grant_type: 'sms_login' }, { createsAccount: true })

/** Sends an SMS code; `type` 1 is the one for signing in. */
export const sendCode = (form: { phone: string; type: number }): Promise<ReplyEnvelope<boolean>> =>
  guestRequest({
    url: `/upms/phone/code?${queryText({ phone: form.phone, type: form.type })}`,
    method: 'PUT',
    data: form,
  })
