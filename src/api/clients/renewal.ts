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
import { isForbidden, isLoginInvalid, isTokenExpired, ReplyError } from '../reply'

/** How many milliseconds before its expiry a token is renewed. Requests use the old token until the new one arrives. */
const EARLY_RENEWAL_TIME = 3000

const hasTokenExpired = (margin = 0) => Date.now() + margin >= (globalData.expires_in || Infinity)

let renewal: Promise<boolean> | undefined

/**
 * Renews the access token. Returns whether there is a new token, and throws if the back end is unavailable. Each refresh token
 * works only once, so all requests and browser tabs share one renewal.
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
  // If the user signs out or in during the renewal, the old login must not be restored.
  const login = currentLoginNumber()
  const isCurrent = () => login === currentLoginNumber()
  try {
    const renewed = await refreshToken(token)
    if (!renewed.access_token) throw new ReplyError(renewed.msg, renewed, 401)
    if (isCurrent()) saveAccessToken(renewed)
    return isCurrent()
  } catch (error) {
    // The error isn't logged because its message may contain the token.
    log('login', 'not renewed')
    // The back end refuses disabled accounts with status 403 and a message in `msg`. Firewalls send status 403 without this field.
    const isDisabled = isForbidden(error) && 'msg' in Object(error.answer)
    // A request with an expired token doesn't change any data. A ReplyError means that the request was refused, so the user can
    // safely try again.
    if (!isLoginInvalid(error) && !isDisabled) throw new ReplyError('')
    if (isCurrent()) removeRefreshToken()
    return false
  }
}

/** Renews the access token if it expires soon. Only waits for the new token if the old one has already expired. */
async function renewExpiringToken(): Promise<void> {
  if (!hasTokenExpired(EARLY_RENEWAL_TIME)) return
  const renewed = renewToken().catch(() => false)
  if (hasTokenExpired()) await renewed
}

/**
 * Sends a request with the user's access token. If the back end rejects the token, renews the token and sends the request again.
 * The rejected request had no effect, so nothing happens twice.
 */
export async function withToken<Result extends Pick<HttpResponse, 'statusCode' | 'data'>>(
  send: (token: string | null) => Promise<Result>,
): Promise<Result> {
  const login = currentLoginNumber()
  // If another user has signed in meanwhile, the request must not be sent in the name of that user.
  const isMine = () => login === currentLoginNumber()
  await renewExpiringToken()
  if (!isMine()) throw new ReplyError('')
  const token = globalData.access_token
  const answer = await send(token)
  if (!isTokenExpired(answer) || !isMine()) return answer
  // Another request may have renewed the token meanwhile.
  const isRenewed = token !== globalData.access_token || (await renewToken())
  return isRenewed && isMine() ? send(globalData.access_token) : answer
}
