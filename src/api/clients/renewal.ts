import { adoptTokenOfOtherTab, runInOneTabAtATime } from '@/platform/browserTab'
import type { HttpResponse } from '@/platform/http'
import { log } from '@/platform/log'
import { globalData } from '@/store/globalData'
import {
  currentLoginNumber,
  getRefreshToken,
  removeRefreshToken,
  restoreAccessToken,
  saveAccessToken,
} from '@/store/service'
import { refreshToken } from '../login'
import { isLoginInvalid, isTokenExpired, ReplyError } from '../reply'

/** Milliseconds before its end in which a token is renewed beside the request that still carries it. */
const EARLY_RENEWAL_TIME = 3000

const hasTokenExpired = (margin = 0) => Date.now() + margin >= (globalData.expires_in || Infinity)

let renewal: Promise<boolean> | undefined

/**
 * Tells whether there is a new token; fails when the back end has not said so. Each refresh token works once, so all requests
 * share one renewal, and all tabs of a browser its outcome.
 */
export const renewToken = (): Promise<boolean> =>
  (renewal ??= runInOneTabAtATime('renewal', requestNewToken).finally(() => (renewal = undefined)))

async function requestNewToken(): Promise<boolean> {
  if (adoptTokenOfOtherTab()) {
    restoreAccessToken()
    if (!hasTokenExpired()) return true
  }
  const token = getRefreshToken()
  if (!token) return false
  // Whoever has signed out or in meanwhile must not get the old login back.
  const login = currentLoginNumber()
  const isCurrent = () => login === currentLoginNumber()
  try {
    const renewed = await refreshToken(token)
    if (!renewed.access_token) throw new ReplyError(renewed.msg, renewed, 401)
    if (isCurrent()) saveAccessToken(renewed)
    return isCurrent()
  } catch (error) {
    // Without the message, which may quote the token.
    log('login', 'not renewed')
    // Whatever waits for the token has not been sent, or was turned away: nothing of it is done.
    if (!isLoginInvalid(error)) throw new ReplyError('')
    if (isCurrent()) removeRefreshToken()
    return false
  }
}

/** Waits for a new token only when the old one has ended. Without one a request goes on with that. */
async function renewExpiringToken(): Promise<void> {
  if (!hasTokenExpired(EARLY_RENEWAL_TIME)) return
  const renewed = renewToken().catch(() => false)
  if (hasTokenExpired()) await renewed
}

/**
 * Sends a request that carries the user's token, and once more with a new one if the back end no longer takes the old: then it
 * has done nothing yet.
 */
export async function withToken<Result extends Pick<HttpResponse, 'statusCode' | 'data'>>(
  send: (token: string | null) => Promise<Result>,
): Promise<Result> {
  const login = currentLoginNumber()
  // Whoever has signed in meanwhile must not do it in his name.
  const isMine = () => login === currentLoginNumber()
  await renewExpiringToken()
  if (!isMine()) throw new ReplyError('')
  const token = globalData.access_token
  const answer = await send(token)
  if (!isTokenExpired(answer) || !isMine()) return answer
  // Another request may have had it renewed since.
  const isRenewed = token !== globalData.access_token || (await renewToken())
  return isRenewed && isMine() ? send(globalData.access_token) : answer
}
