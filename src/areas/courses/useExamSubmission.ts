import { shallowReactive } from 'vue'
import { failureText, unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { showLoading } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'
import { findUserExamExercisesInfo, submitExamSn } from './api/exams'

interface ExamSubmission {
  /** It is open until something ends it; whatever comes second finds it ended. */
  state: 'open' | 'ending' | 'over'
  /** Why it is still not handed in. */
  failure: string
}

/**
 * Hands in an attempt, once. The clock, the last answer, the way back and the user's other apps may all end it in the same
 * moment. After a failure it is asked whether the attempt has arrived before it is sent again.
 */
export function useExamSubmission(
  getAttempt: () => { user_id?: string; exam_id: string; sn_id: string },
  beforeSubmit: () => Promise<unknown>,
) {
  const submission = shallowReactive<ExamSubmission & { submit: () => Promise<void> }>({
    state: 'open',
    failure: '',
    submit,
  })

  /** A back end may refuse to tell the result of an attempt that is still open. */
  async function isSubmitted() {
    const { user_id, sn_id } = getAttempt()
    return Boolean((await findUserExamExercisesInfo({ user_id, sn_id })).data?.full_time)
  }

  async function send() {
    if (submission.failure && (await runWithoutErrorMessages(isSubmitted))) return
    try {
      await unwrap(runWithoutErrorMessages(() => submitExamSn(getAttempt())))
    } catch (failure) {
      if (!(await tryQuietly(isSubmitted))) throw failure
    }
  }

  async function submit() {
    if (submission.state !== 'open') return
    submission.state = 'ending'
    const done = showLoading('正在交卷')
    try {
      await beforeSubmit()
      await send()
      submission.state = 'over'
    } catch (failure) {
      if (!(failure instanceof Failure)) throw failure
      submission.state = 'open'
      submission.failure = failureText(failure, 'action')
    } finally {
      done()
    }
  }
  reconnected.on(() => submission.failure && submit())

  return submission
}
