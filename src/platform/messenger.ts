import { Failure } from './failure'

/** What the enterprise edition of WeChat has for pages that its own client shows. */
interface Client {
  login(asked: {
    success: (answer: { code: string }) => void
    fail: (answer: { errMsg?: string }) => void
  }): void
}

const client = () => (window as { wx?: { qy?: Client } }).wx?.qy

/** Who the user is there, as a code for the back end; none outside of that client. */
export const messengerCode = () =>
  new Promise<string | undefined>((resolve, reject) => {
    const there = client()
    if (!there) return resolve(undefined)
    there.login({
      success: ({ code }) => resolve(code),
      fail: ({ errMsg = 'login:fail' }) => reject(new Failure(errMsg)),
    })
  })
