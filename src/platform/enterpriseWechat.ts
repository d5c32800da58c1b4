import { Failure } from './failure'

/** What the enterprise edition of WeChat has for pages that its own client shows. */
interface WechatClient {
  login(asked: {
    success: (answer: { code: string }) => void
    fail: (answer: { errMsg?: string }) => void
  }): void
}

const findClient = () => (window as { wx?: { qy?: WechatClient } }).wx?.qy

/** Who the user is there, as a code for the back end; none outside of that client. */
export const requestLoginCodeInEnterpriseWechat = (): Promise<string | undefined> =>
  new Promise<string | undefined>((resolve, reject) => {
    const there = findClient()
    if (!there) return resolve(undefined)
    there.login({
      success: ({ code }) => resolve(code),
      fail: ({ errMsg = 'login:fail' }) => reject(new Failure(errMsg)),
    })
  })
