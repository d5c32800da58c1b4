import { Failure } from '@/platform/failure'

/** Milliseconds that the messaging service may take. */
const TIMEOUT = 20_000

/** Fails like a request when what is waited for doesn't come. */
export const withTimeout = <Answer>(promise: Promise<Answer>): Promise<Answer> =>
  new Promise<Answer>((resolve, reject) => {
    setTimeout(() => reject(new Failure('request:fail timeout')), TIMEOUT)
    promise.then(resolve, reject)
  })
