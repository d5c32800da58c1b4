import { Cancellation, Failure } from './failure'

/** API that the enterprise edition of WeChat offers to pages opened in its own browser. */
interface WechatClient {
  login(asked: {
    success: (answer: { code: string }) => void
    fail: (answer: { errMsg?: string }) => void
  }): void
}

const findClient = () => (window as { wx?: { qy?: WechatClient } }).wx?.qy

/**
 * Returns a login code with which the back end identifies the user. Returns undefined outside of the enterprise edition of
 * WeChat.
 */
export const requestLoginCodeInEnterpriseWechat = (): Promise<string | undefined> =>
  new Promise<string | undefined>((resolve, reject) => {
    const there = findClient()
    if (!there) return resolve(undefined)
    there.login({
      success: ({ code }) => resolve(code),
      fail: ({ errMsg = 'login:fail' }) =>
        reject(/cancel$/.test(errMsg) ? new Cancellation() : new Failure(errMsg)),
    })
  })
