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
  /** A period and such: a change is a new question. */
  reloadOn?: WatchSource | WatchSource[]
  /** Asks anew on every return to the page. For what stands there without a button that tries again. */
  refreshOnShow?: boolean
  /** It is being changed here: only the page itself reads it again. */
  isDraft?: boolean
  /** Hears each answer that counts, for what the phone keeps of it; nothing when there is none. */
  onData?: (data: Data | undefined) => void
}

export interface Loaded<Data> extends LoadError {
  data?: Data
  /** The back end has answered that there is none. */
  isEmpty: boolean
  /** Asks once more. What was there stays until the answer comes, and after a failure. */
  load(): Promise<void>
  /** Asks another question: what was there goes. */
  reload(): Promise<void>
  /** Corrects what is shown after an action. */
  change(fields: Partial<Data>): void
}

/** Milliseconds after which a back end that has crashed is asked once more for what the page has no button for. */
const CRASH_RETRY_DELAY = 20_000

/**
 * Milliseconds of rest after a try that has failed, twice as many after each further one: a page whose one question is
 * answered and the other never would ask both without end.
 */
const MIN_RETRY_DELAY = 1000

const hasCrashed = (error: unknown) => error instanceof ReplyError && (error.statusCode ?? 0) >= 500

/**
 * One thing that a page shows: the record that it is about, or what stands beside it. Of several loads the newest counts.
 * `requestContext` gives nothing as long as it lacks what it asks with: useRecord(() => goods.data && getStock(goods.data.id), {
 * reloadOn: () => goods.data?.id })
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

  /** What has come once more as it was need not be drawn again. */
  const unchanged = (data: Data | undefined) => (isDeepEqual(data, loaded.data) ? loaded.data : data)

  async function load() {
    loaded.failure = ''
    await read(request)
  }

  let isTrying = false
  let rest = 0
  let restsUntil = 0
  /** The user isn't told once more what has failed, and what he has read about it stays until there is an answer. */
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
    // The answer that is on its way may not know of it yet.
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
