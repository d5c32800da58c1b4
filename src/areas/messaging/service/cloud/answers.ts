import { Refused } from '@/api/reply'
import { is } from '@/common/codes'
import { Failure } from '@/platform/failure'

/** The service's refusal, with its code. */
class RefusedByService extends Refused {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

/** No network, no answer in time, or none from the service itself. */
const unanswered = [2800, 2801, 2805]

function failureOf(error: unknown): unknown {
  const { code, message } = Object(error) as { code?: number; message?: string }
  if (code === undefined) return error
  return is(code, ...unanswered)
    ? new Failure(`request:fail ${code}`)
    : new RefusedByService(code, message ?? '')
}

/** What the SDK's answer brings. It types none of them. */
export async function answerOf<Data>(answer: Promise<{ data: Data }>): Promise<Data> {
  try {
    return (await answer).data
  } catch (error) {
    throw failureOf(error)
  }
}

/** The same; nothing when the service says with one of these codes that there is no such thing. */
export const ifThere = <Data>(answer: Promise<{ data: Data }>, ...codes: number[]) =>
  answerOf(answer).catch((failure) => {
    if (failure instanceof RefusedByService && codes.includes(failure.code)) return undefined
    throw failure
  })
