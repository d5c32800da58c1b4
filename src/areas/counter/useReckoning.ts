import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { reasonOf } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'

/** Milliseconds of rest after which some taps are one question. */
const REST = 200

/** The back end's answer to a question that changes with every tap. One that comes when there is a newer question is none. */
export function useReckoning<Result>(
  /** Nothing while there is nothing to ask. */
  question: () => string | undefined,
  ask: (isStillAsked: () => boolean) => Promise<Result | undefined>,
) {
  /** Counts the questions: the same one can be asked once more, and its answer may be another. */
  const newest = shallowRef(0)
  const answer = shallowRef<{ to: number; result: Result }>()
  const failed = shallowRef<number>()
  const result = computed(() => (answer.value?.to === newest.value ? answer.value.result : undefined))

  let running: { to: number; end: Promise<void> } | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let rest = REST

  async function reckon(mine: number) {
    const isStillAsked = () => mine === newest.value
    failed.value = undefined
    try {
      const result = await ask(isStillAsked)
      if (result && isStillAsked()) answer.value = { to: mine, result }
    } catch (error) {
      if (isStillAsked()) failed.value = mine
      throw error
    } finally {
      if (running?.to === mine) running = undefined
    }
  }

  /** Whoever waits for the same question shares its answer. */
  function run(): Promise<void> {
    clearTimeout(timer)
    const to = newest.value
    if (running?.to !== to) running = { to, end: reckon(to) }
    return running.end
  }

  async function runAlone() {
    const mine = newest.value
    try {
      await run()
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (mine === newest.value && !error.isTold) toast(reasonOf(error, 'action'))
    }
  }

  function askAnew() {
    newest.value++
    clearTimeout(timer)
    if (question() === undefined) answer.value = undefined
    else timer = setTimeout(runAlone, rest)
    rest = REST
  }
  watch(question, askAnew, { flush: 'sync' })

  const hasFailed = () => failed.value === newest.value
  reconnected.on(() => hasFailed() && runAlone())
  onScopeDispose(() => clearTimeout(timer))

  return {
    get result() {
      return result.value
    },
    /** The one before, while the newest is on its way. */
    get last() {
      return answer.value?.result
    },
    get hasFailed() {
      return hasFailed()
    },
    again: runAlone,
    /** Gives whoever changes the question next the time to read something first. */
    restFor: (time: number) => void (rest = time),
    /** Goes on when the question of that moment is answered, and fails with it. Brings nothing where nothing is asked. */
    async settled(): Promise<Result | undefined> {
      while (question() !== undefined && !result.value) await run()
      return result.value
    },
  }
}
