import { catchUp, oneTabAtATime } from '@/platform/browserTab'
import type { Answer } from '@/platform/http'
import { log } from '@/platform/log'
import { globalData } from '@/store/globalData'
import {
  currentLogin,
  getRefreshToken,
  removeRefreshToken,
  restoreAccessToken,
  saveAccessToken,
} from '@/store/service'
import { refreshToken } from '../login'
import { endsLogin, isExpired, Refused } from '../reply'

/** Milliseconds before its end in which a token is renewed beside the request that still carries it. */
const MARGIN = 3000

const hasEnded = (margin = 0) => Date.now() + margin >= (globalData.expires_in || Infinity)

let renewal: Promise<boolean> | undefined

/**
 * Tells whether there is a new token; fails when the back end has not said so. Each refresh token works once, so all requests
 * share one renewal, and all tabs of a browser its outcome.
 */
export const renewToken = () =>
  (renewal ??= oneTabAtATime('renewal', renew).finally(() => (renewal = undefined)))

async function renew(): Promise<boolean> {
  if (catchUp()) {
    restoreAccessToken()
    if (!hasEnded()) return true
  }
  const token = getRefreshToken()
  if (!token) return false
  // Whoever has signed out or in meanwhile must not get the old login back.
  const login = currentLogin()
  const isCurrent = () => login === currentLogin()
  try {
    const renewed = await refreshToken(token)
    if (!renewed.access_token) throw new Refused(renewed.msg, renewed, 401)
    if (isCurrent()) saveAccessToken(renewed)
    return isCurrent()
  } catch (error) {
    // Without the message, which may quote the token.
    log('login', 'not renewed')
    // Whatever waits for the token has not been sent, or was turned away: nothing of it is done.
    if (!endsLogin(error)) throw new Refused('')
    if (isCurrent()) removeRefreshToken()
    return false
  }
}

/** Waits for a new token only when the old one has ended. Without one a request goes on with that. */
async function renewInTime(): Promise<void> {
  if (!hasEnded(MARGIN)) return
  const renewed = renewToken().catch(() => false)
  if (hasEnded()) await renewed
}

/**
 * Sends a request that carries the user's token, and once more with a new one if the back end no longer takes the old: then it
 * has done nothing yet.
 */
export async function withToken<Result extends Pick<Answer, 'statusCode' | 'data'>>(
  send: (token: string | null) => Promise<Result>,
): Promise<Result> {
  const login = currentLogin()
  // Whoever has signed in meanwhile must not do it in his name.
  const isMine = () => login === currentLogin()
  await renewInTime()
  if (!isMine()) throw new Refused('')
  const token = globalData.access_token
  const answer = await send(token)
  if (!isExpired(answer) || !isMine()) return answer
  // Another request may have had it renewed since.
  const isRenewed = token !== globalData.access_token || (await renewToken())
  return isRenewed && isMine() ? send(globalData.access_token) : answer
}
