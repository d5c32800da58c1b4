import { queryText } from '@/common/query'
import { config } from '@/config'
import type { TokenRecord } from '@/store/service'
import { guestRequest } from './clients/guest'
import type { ReplyEnvelope } from './reply'

/** Response to a sign-in. If the back end refuses with status 200, the response contains `msg` instead of `id`. */
type TokenAnswer = TokenRecord & { msg?: string }

const signIn = (
  url: string,
  query: object,
  options: { quiet?: boolean; timeout?: number; createsAccount?: boolean } = {},
) => guestRequest<TokenAnswer>({ ...options, method: 'POST', url: `${url}?${queryText({ ...query })}` })

/**
 * URL of the captcha picture, without the random key at its end. The caller appends the key and also sends it with the sign-in.
 */
export const randomStr = `${config.basePath}/code?randomStr=`

export const loginByUsername = ({
  username,
  password,
  randomStr,
  code,
}: {
  username: string
  /** The password, encrypted by `encryption`. */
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

/** Renews the access token. Other requests wait for the new token, so the timeout is shorter than usual. */
export const refreshToken = (refresh_token: string): Promise<TokenAnswer> =>
  signIn(
    '/auth/oauth/token',
    { refresh_token, grant_type: 'refresh_token', scope: 'server' },
    { quiet: true, timeout: 10_000 },
  )

export const loginByPhone = (phone: string, code: string): Promise<TokenAnswer> =>
  signIn('/auth/phone/token/sms', { phone, code, grant_type: 'sms_login' }, { createsAccount: true })

/** Sends an SMS code to a phone number. `type` 1: code for signing in or for applying as an agent. */
export const sendCode = (form: { phone: string; type: number }): Promise<ReplyEnvelope<boolean>> =>
  guestRequest({
    url: `/upms/phone/code?${queryText({ phone: form.phone, type: form.type })}`,
    method: 'PUT',
    data: form,
  })
