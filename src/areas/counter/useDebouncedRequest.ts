import { onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { failureText } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'

/** Milliseconds of rest after which some taps are one question. */
const DELAY = 200

/** One question on its way. The same can be asked once more, and its answer may be another. */
interface PendingRequest<Result> {
  result?: Result
  hasFailed?: boolean
  /** While it is being answered. */
  end?: Promise<void>
}

/** The back end's answer to a question that changes with every tap. One that comes when there is a newer question is none. */
export function useDebouncedRequest<Result>(
  /** Nothing while there is nothing to ask. */
  key: () => string | undefined,
  load: (isLatest: () => boolean) => Promise<Result | undefined>,
  /** The answer with which an earlier page has ended. */
  initialResult?: Result,
) {
  const newest = shallowRef<PendingRequest<Result>>()
  const lastResult = shallowRef(initialResult)
  let timer: ReturnType<typeof setTimeout> | undefined
  let delay = DELAY

  async function sendRequest(pending: PendingRequest<Result>) {
    const isLatest = () => pending === newest.value
    pending.hasFailed = false
    try {
      const result = await load(isLatest)
      if (isLatest()) lastResult.value = pending.result = result
    } catch (error) {
      pending.hasFailed = true
      throw error
    } finally {
      pending.end = undefined
    }
  }

  /** Whoever waits for the same question shares its answer. */
  function run(pending: PendingRequest<Result>): Promise<void> {
    clearTimeout(timer)
    return (pending.end ??= sendRequest(pending))
  }

  async function runAndShowError() {
    const pending = newest.value
    try {
      if (pending) await run(pending)
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (pending === newest.value && !error.isShownToUser) toast(failureText(error, 'action'))
    }
  }

  function scheduleRequest() {
    clearTimeout(timer)
    newest.value = key() === undefined ? undefined : shallowReactive<PendingRequest<Result>>({})
    if (newest.value) timer = setTimeout(runAndShowError, delay)
    else lastResult.value = undefined
    delay = DELAY
  }
  watch(key, scheduleRequest, { flush: 'sync' })

  reconnected.on(() => newest.value?.hasFailed && runAndShowError())
  onScopeDispose(() => clearTimeout(timer))

  return {
    get result() {
      return newest.value?.result
    },
    /** The one before, while the newest is on its way. */
    get lastResult() {
      return lastResult.value
    },
    get hasFailed() {
      return Boolean(newest.value?.hasFailed)
    },
    retry: runAndShowError,
    /** Gives whoever changes the question next the time to read something first. */
    delayNext: (time: number) => void (delay = time),
    /** Goes on when the question of that moment is answered, and fails with it. Brings nothing where nothing is asked. */
    async waitForResult(): Promise<Result | undefined> {
      while (newest.value && !newest.value.result) await run(newest.value)
      return newest.value?.result
    },
  }
}
