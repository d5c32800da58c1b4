import { Failure } from '@/platform/failure'

/** Maximum time to wait for the chat service, in milliseconds. */
const TIMEOUT = 20_000

/** Rejects with a connection error if the promise takes too long. */
export const withTimeout = <Answer>(promise: Promise<Answer>): Promise<Answer> =>
  new Promise<Answer>((resolve, reject) => {
    setTimeout(() => reject(new Failure('request:fail timeout')), TIMEOUT)
    promise.then(resolve, reject)
  })
