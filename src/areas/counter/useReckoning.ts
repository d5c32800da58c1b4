import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { reasonOf } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'

/** Milliseconds of rest after which some taps are one question. */
const REST = 200

/**
 * The back end's answer to a question that changes with every tap. An answer belongs to its question: one that comes late,
 * when the question is another, is none.
 */
export function useReckoning<Result>(
  /** Nothing while there is nothing to ask. */
  question: () => string | undefined,
  ask: (isStillAsked: () => boolean) => Promise<Result | undefined>,
) {
  const answer = shallowRef<{ question: string; result: Result }>()
  const failed = shallowRef<string>()
  let running: { question: string; end: Promise<void> } | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let rest = REST

  const result = computed(() => (answer.value?.question === question() ? answer.value?.result : undefined))

  async function reckon(asked: string) {
    const isStillAsked = () => question() === asked
    failed.value = undefined
    try {
      const result = await ask(isStillAsked)
      if (result && isStillAsked()) answer.value = { question: asked, result }
    } catch (error) {
      if (isStillAsked()) failed.value = asked
      throw error
    } finally {
      if (running?.question === asked) running = undefined
    }
  }

  /** Two that ask the same share the answer. */
  function run(): Promise<void> {
    clearTimeout(timer)
    const asked = question()
    if (asked === undefined) return Promise.resolve()
    if (running?.question !== asked) running = { question: asked, end: reckon(asked) }
    return running.end
  }

  async function runAlone() {
    const asked = question()
    try {
      await run()
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (asked === question() && !error.isTold) toast(reasonOf(error, 'action'))
    }
  }

  watch(question, () => {
    clearTimeout(timer)
    if (!result.value) timer = setTimeout(runAlone, rest)
    rest = REST
  })
  reconnected.on(() => failed.value !== undefined && runAlone())
  onScopeDispose(() => clearTimeout(timer))

  return {
    get result() {
      return result.value
    },
    /** The newest one, also while another is on its way. */
    get last() {
      return answer.value?.result
    },
    get hasFailed() {
      return failed.value !== undefined && failed.value === question()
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
