import { ReplyError } from '@/api/reply'
import { is } from '@/common/codes'
import { Failure } from '@/platform/failure'

/** The service's refusal, with its code. */
class RefusedByService extends ReplyError {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

/** A file could not be stored; no network, no answer in time, or none from the service itself. */
const noReplyCodes = [2041, 2350, 2400, 2800, 2801, 2805]

function toFailure(error: unknown): unknown {
  const { code, message } = Object(error) as { code?: number; message?: string }
  if (code === undefined) return error
  return is(code, ...noReplyCodes)
    ? new Failure(`request:fail ${code}`)
    : new RefusedByService(code, message ?? '')
}

const pendingReplies = new Set<(failure: Failure) => void>()

/** Once the SDK has ended, it leaves whoever still waits without an answer. */
export const failPendingSdkReplies = (): void =>
  pendingReplies.forEach((fail) => fail(new Failure('request:fail ended')))

/** The data of the SDK's reply. The SDK types none of its replies, and some of its calls resolve to undefined. */
export async function awaitSdkReply<Data = void>(answer: Promise<{ data: Data }>): Promise<Data> {
  let fail!: (failure: Failure) => void
  const end = new Promise<never>((_, reject) => pendingReplies.add((fail = reject)))
  try {
    const reply: { data: Data } | undefined = await Promise.race([answer, end])
    return reply?.data as Data
  } catch (error) {
    throw toFailure(error)
  } finally {
    pendingReplies.delete(fail)
  }
}

/** The same; nothing when the service says with one of these codes that there is no such thing. */
export const awaitSdkReplyIfFound = <Data>(
  answer: Promise<{ data: Data }>,
  ...notFoundCodes: number[]
): Promise<Data | undefined> =>
  awaitSdkReply(answer).catch((failure) => {
    if (failure instanceof RefusedByService && notFoundCodes.includes(failure.code)) return undefined
    throw failure
  })
