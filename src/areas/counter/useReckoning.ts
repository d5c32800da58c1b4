import { onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { reasonOf } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'

/** Milliseconds of rest after which some taps are one question. */
const REST = 200

/** One question on its way. The same can be asked once more, and its answer may be another. */
interface Asked<Result> {
  result?: Result
  hasFailed?: boolean
  /** While it is being answered. */
  end?: Promise<void>
}

/** The back end's answer to a question that changes with every tap. One that comes when there is a newer question is none. */
export function useReckoning<Result>(
  /** Nothing while there is nothing to ask. */
  question: () => string | undefined,
  ask: (isStillAsked: () => boolean) => Promise<Result | undefined>,
  /** The answer with which an earlier page has ended. */
  known?: Result,
) {
  const newest = shallowRef<Asked<Result>>()
  const last = shallowRef(known)
  let timer: ReturnType<typeof setTimeout> | undefined
  let rest = REST

  async function reckon(mine: Asked<Result>) {
    const isStillAsked = () => mine === newest.value
    mine.hasFailed = false
    try {
      const result = await ask(isStillAsked)
      if (isStillAsked()) last.value = mine.result = result
    } catch (error) {
      mine.hasFailed = true
      throw error
    } finally {
      mine.end = undefined
    }
  }

  /** Whoever waits for the same question shares its answer. */
  function run(mine: Asked<Result>): Promise<void> {
    clearTimeout(timer)
    return (mine.end ??= reckon(mine))
  }

  async function runAlone() {
    const mine = newest.value
    try {
      if (mine) await run(mine)
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (mine === newest.value && !error.isTold) toast(reasonOf(error, 'action'))
    }
  }

  function askAnew() {
    clearTimeout(timer)
    newest.value = question() === undefined ? undefined : shallowReactive<Asked<Result>>({})
    if (newest.value) timer = setTimeout(runAlone, rest)
    else last.value = undefined
    rest = REST
  }
  watch(question, askAnew, { flush: 'sync' })

  reconnected.on(() => newest.value?.hasFailed && runAlone())
  onScopeDispose(() => clearTimeout(timer))

  return {
    get result() {
      return newest.value?.result
    },
    /** The one before, while the newest is on its way. */
    get last() {
      return last.value
    },
    get hasFailed() {
      return Boolean(newest.value?.hasFailed)
    },
    again: runAlone,
    /** Gives whoever changes the question next the time to read something first. */
    restFor: (time: number) => void (rest = time),
    /** Goes on when the question of that moment is answered, and fails with it. Brings nothing where nothing is asked. */
    async settled(): Promise<Result | undefined> {
      while (newest.value && !newest.value.result) await run(newest.value)
      return newest.value?.result
    },
  }
}
