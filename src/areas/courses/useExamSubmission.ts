import { shallowReactive } from 'vue'
import { failureText, unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { showLoading } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { reconnected } from '@/platform/network'
import { findUserExamExercisesInfo, submitExamSn } from './api/exams'

interface ExamSubmission {
  /** "open": not submitted yet, or the submission failed. "ending": being submitted. "over": submitted. */
  state: 'open' | 'ending' | 'over'
  /** Error message if the last submission failed. */
  failure: string
}

/**
 * Submits an exam attempt. Prevents a second submission, e.g. if the time runs out while the user submits the last answer. After
 * a failed request, checks whether the attempt was submitted before trying again.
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

  /** Whether the attempt has been submitted. If it hasn't, the back end may refuse the request for its result. */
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
