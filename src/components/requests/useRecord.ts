import { onScopeDispose, shallowReactive, watch } from 'vue'
import type { WatchSource } from 'vue'
import { checkReply, ReplyError, loadErrorOf } from '@/api/reply'
import type { LoadError } from '@/api/reply'
import { asPageLoad, runWithoutErrorMessages } from '@/api/requestContext'
import { isDeepEqual } from '@/common/json'
import { Failure } from '@/platform/failure'
import { logError } from '@/platform/log'
import { reconnected } from '@/platform/network'
import { currentRoute, onShow } from '@/platform/router'
import { useAutoReload } from './useAutoReload'

interface RecordReply<Data> {
  code?: number | string
  msg?: string | null
  message?: string | null
  data?: Data | null
}

interface Options<Data> {
  /** Values that reload the record when they change, e.g. the selected period. */
  reloadOn?: WatchSource | WatchSource[]
  /**
   * Whether the record is loaded each time the user returns to the page. Such records often have no retry button, so after a
   * server error, they are loaded again automatically.
   */
  refreshOnShow?: boolean
  /**
   * Whether the user is editing the record in a form. The record is then not reloaded automatically, because that would overwrite
   * his input.
   */
  isDraft?: boolean
  /**
   * Called with the data of each response, e.g. to store it on the phone. Outdated responses are ignored. The data is undefined
   * if the back end has none.
   */
  onData?: (data: Data | undefined) => void
}

export interface Loaded<Data> extends LoadError {
  data?: Data
  /** Whether the back end has responded without data. */
  isEmpty: boolean
  /** Loads the record again. The old data stays visible while the request is running, and also if the request fails. */
  load(): Promise<void>
  /** Removes the old data and loads the record, e.g. for another period. */
  reload(): Promise<void>
  /** Changes some fields of the shown record, e.g. after an action. */
  change(fields: Partial<Data>): void
}

/** Milliseconds until a request is repeated after a server error. Automatic retries after other errors wait at most this long. */
const CRASH_RETRY_DELAY = 20_000

/**
 * Minimum milliseconds between two automatic retries. The delay doubles after each failure, so that a request that always fails
 * isn't repeated without a pause.
 */
const MIN_RETRY_DELAY = 1000

const hasCrashed = (error: unknown) => error instanceof ReplyError && (error.statusCode ?? 0) >= 500

/**
 * Loads a record for a page. If several requests are pending, only the response to the newest one is used.
 * `request` can return undefined while it has to wait for other data:
 *   useRecord(() => goods.data && getStock(goods.data.id), { reloadOn: () => goods.data?.id })
 */
export function useRecord<Data>(
  request: () => Promise<RecordReply<Data>> | undefined,
  { reloadOn, refreshOnShow, isDraft, onData }: Options<Data> = {},
): Readonly<Loaded<Data>> {
  const loaded = shallowReactive<Loaded<Data>>({
    failure: '',
    isFinal: false,
    isEmpty: false,
    load,
    reload,
    change,
  })
  const noteReading = isDraft ? undefined : useAutoReload(load, refreshOnShow)
  let newest = 0
  let isReading = false
  let pause: ReturnType<typeof setTimeout> | undefined

  async function read(answer: typeof request) {
    const mine = ++newest
    clearTimeout(pause)
    noteReading?.()
    try {
      const pendingReply = asPageLoad(answer)
      isReading = Boolean(pendingReply)
      if (!pendingReply) return
      const reply = await pendingReply
      if (mine !== newest) return
      isReading = false
      const data = unchanged(checkReply(reply).data ?? undefined)
      const isEmpty = data === undefined || (Array.isArray(data) && !data.length)
      Object.assign(loaded, { data, isEmpty, failure: '' })
      onData?.(data)
    } catch (error) {
      if (mine !== newest) return
      isReading = false
      if (!(error instanceof Failure)) logError(`A record of ${currentRoute()} could not be read.`, error)
      Object.assign(loaded, loadErrorOf(error))
      if (refreshOnShow && hasCrashed(error)) pause = setTimeout(tryAgain, CRASH_RETRY_DELAY)
    }
  }

  /** Returns the old object if the data hasn't changed, so that the page isn't rendered again. */
  const unchanged = (data: Data | undefined) => (isDeepEqual(data, loaded.data) ? loaded.data : data)

  async function load() {
    loaded.failure = ''
    await read(request)
  }

  let isTrying = false
  let rest = 0
  let restsUntil = 0
  /** Repeats a failed request in the background. The error message stays visible until the response arrives. */
  async function tryAgain() {
    if (!loaded.failure || isTrying) return
    const wait = restsUntil - Date.now()
    if (wait > 0) {
      clearTimeout(pause)
      pause = setTimeout(tryAgain, wait)
      return
    }
    isTrying = true
    await read(() => runWithoutErrorMessages(request))
    isTrying = false
    rest = loaded.failure ? Math.min(2 * rest || MIN_RETRY_DELAY, CRASH_RETRY_DELAY) : 0
    restsUntil = Date.now() + rest
  }

  async function reload() {
    Object.assign(loaded, { data: undefined, isEmpty: false })
    await load()
  }

  function change(fields: Partial<Data>) {
    if (!loaded.data) return
    loaded.data = { ...loaded.data, ...fields }
    // A pending response can still contain the old values of the changed fields, so the record is loaded again.
    if (isReading) void load()
  }

  if (reloadOn) watch(reloadOn, reload)
  if (refreshOnShow) onShow(load)
  else void load()
  reconnected.on(tryAgain)
  onScopeDispose(() => {
    newest++
    clearTimeout(pause)
  })
  return loaded
}
