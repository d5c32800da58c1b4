import { ReplyError } from '@/api/reply'
import { is } from '@/common/codes'
import { Failure } from '@/platform/failure'

/** Error for a request that the chat service has refused. Contains the service's error code. */
class RefusedByService extends ReplyError {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

/** Error codes of the SDK for failed uploads, a missing connection and timeouts. */
const noReplyCodes = [2041, 2350, 2400, 2800, 2801, 2805]

function toFailure(error: unknown): unknown {
  const { code, message } = Object(error) as { code?: number; message?: string }
  if (code === undefined) return error
  return is(code, ...noReplyCodes)
    ? new Failure(`request:fail ${code}`)
    : new RefusedByService(code, message ?? '')
}

const pendingReplies = new Set<(failure: Failure) => void>()

/** Rejects all pending requests when the SDK shuts down, because the SDK would never respond to them. */
export const failPendingSdkReplies = (): void =>
  pendingReplies.forEach((fail) => fail(new Failure('request:fail ended')))

/** Waits for a response of the SDK and returns its data. Some SDK calls return undefined instead of a response. */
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

/** Returns the data of an SDK response, or undefined if the chat service responds with one of the `notFoundCodes`. */
export const awaitSdkReplyIfFound = <Data>(
  answer: Promise<{ data: Data }>,
  ...notFoundCodes: number[]
): Promise<Data | undefined> =>
  awaitSdkReply(answer).catch((failure) => {
    if (failure instanceof RefusedByService && notFoundCodes.includes(failure.code)) return undefined
    throw failure
  })
