import { Failure } from '@/platform/failure'

/** Milliseconds that the messaging service may take. */
const PATIENCE = 20_000

/** Fails like a request when what is waited for doesn't come. */
export const inTime = <Answer>(promise: Promise<Answer>) =>
  new Promise<Answer>((resolve, reject) => {
    setTimeout(() => reject(new Failure('request:fail timeout')), PATIENCE)
    promise.then(resolve, reject)
  })
