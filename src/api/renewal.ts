import { log } from '@/platform/log'
import { currentLogin, getRefreshToken, removeRefreshToken, saveAccessToken } from '@/store/service'
import { globalData } from '@/store/globalData'
import { refreshToken } from './login'
import { endsLogin, Refused } from './reply'

/** Milliseconds before its end in which a token is renewed beside the request that still carries it. */
const MARGIN = 3000

let renewal: Promise<void> | undefined

/** Before a request: waits for a new token only when the old one has ended. */
export async function renewInTime(): Promise<void> {
  const { expires_in } = globalData
  if (!expires_in || Date.now() + MARGIN <= expires_in) return
  const renewed = refreshAccessToken()
  if (Date.now() >= expires_in) await renewed
}

/** Each refresh token works once, so all requests share one renewal. It never fails: they go on with the old token. */
const refreshAccessToken = () => (renewal ??= renew().finally(() => (renewal = undefined)))

async function renew(): Promise<void> {
  const token = getRefreshToken()
  if (!token) return
  // Whoever has signed out or in meanwhile must not get the old login back.
  const login = currentLogin()
  const isCurrent = () => login === currentLogin()
  try {
    const renewed = await refreshToken(token)
    if (!renewed.access_token) throw new Refused(renewed.msg, renewed, 401)
    if (isCurrent()) saveAccessToken(renewed)
  } catch (error) {
    // Without the message, which may quote the token.
    log('login', 'not renewed')
    if (endsLogin(error) && isCurrent()) removeRefreshToken()
  }
}
