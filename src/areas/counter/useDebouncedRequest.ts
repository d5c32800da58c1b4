import { onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { failureText } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'

/** Debounce delay in milliseconds. */
const DELAY = 200

interface PendingRequest<Result> {
  result?: Result
  hasFailed?: boolean
  /** Promise of the running request. Undefined before and after it. */
  end?: Promise<void>
}

/** Sends a debounced request whenever `key` changes. Responses to outdated requests are ignored. */
export function useDebouncedRequest<Result>(
  /** Identifies the request. Undefined if a request isn't needed. */
  key: () => string | undefined,
  load: (isLatest: () => boolean) => Promise<Result | undefined>,
  /** Result that is used until the first response arrives, e.g. the stored price of a cart. */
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

  /** Sends the request, or waits for it if it is already running. */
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
    /** Latest available result, even while a newer request is running. */
    get lastResult() {
      return lastResult.value
    },
    get hasFailed() {
      return Boolean(newest.value?.hasFailed)
    },
    retry: runAndShowError,
    /** Delays the next request, so that the user has time to read a message. */
    delayNext: (time: number) => void (delay = time),
    /**
     * Waits for the result of the current request and rejects if the request fails. Returns undefined if a request isn't needed.
     */
    async waitForResult(): Promise<Result | undefined> {
      while (newest.value && !newest.value.result) await run(newest.value)
      return newest.value?.result
    },
  }
}
