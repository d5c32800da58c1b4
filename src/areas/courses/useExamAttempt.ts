import { shallowReactive, watch } from 'vue'
import { isRefusal, ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { timestampOf } from '@/common/dates'
import { isDeepEqual } from '@/common/json'
import { useCountdown } from '@/components/controls/useCountdown'
import { tryQuietly, sendAndVerify } from '@/components/requests/lostAnswers'
import { useRecord } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { correctServerNow } from '@/platform/serverTime'
import { getUser } from '@/store/service'
import { getExamExercisesList, notPushExercisesList, pushAnswer } from './api/exams'
import type { ExamAnswer } from './records/answer'
import { secondsUntil } from './records/attempt'
import type { StartedExam } from './records/exam'
import { useExamSubmission } from './useExamSubmission'

/** Manages an attempt at an exam, from the first question to the submission. */
export function useExamAttempt(exam: Omit<StartedExam, 'auto_submit'>, type: Code) {
  const user_id = getUser()?.id
  const progress = shallowReactive({ sn_id: exam.id, number: 1, count: 0 })
  const getAttempt = () => ({ user_id, exam_id: exam.exam_id, sn_id: progress.sn_id! })

  async function loadOpenQuestions() {
    const { list, count, sn_id } = (await unwrap(notPushExercisesList(getAttempt()))) ?? {}
    // If all questions are answered, the back end may send the count 0 without a list. Any other response without a list is
    // invalid.
    if (!list && !is(count, 0)) throw new ReplyError('')
    progress.sn_id = sn_id || progress.sn_id
    return { list: list ?? [], count: Number(count) }
  }

  const question = useRecord(
    async () => {
      const { list, count } = await loadOpenQuestions()
      const [next] = list
      progress.count ||= count || list.length
      if (!next) return { data: null }
      const { exercises_id } = next
      const found = await unwrap(getExamExercisesList({ ...getAttempt(), type, exercises_id }))
      const exercise = found?.list?.[0]
      if (!exercise) throw new ReplyError('')
      return { data: { exercise: { ...exercise, exercises_id }, end_time: found.end_time } }
    },
    { isDraft: true, onData: (found) => (found ? startClock(found.end_time) : void submission.submit()) },
  )

  let sending: Promise<unknown> | undefined
  // Submits the attempt. If the user's last answer hasn't been saved yet, this answer is sent first.
  const submission = useExamSubmission(getAttempt, async () => {
    await sending?.catch(() => undefined)
    if (unconfirmedAnswer)
      await tryQuietly(() => storeAnswer(unconfirmedAnswer!, question.data!.exercise.exercises_id))
  })

  const clock = useCountdown()
  let hasEnd = false
  function startClock(end: string | null | undefined) {
    if (hasEnd) return
    const over = timestampOf(end ?? '')
    // `exam.ends` is the end time by the phone's clock, `over` is the end time by the back end's clock. Their difference shows
    // how far the phone's clock is off.
    if (exam.ends && over) correctServerNow(over - Number(exam.ends) + Date.now())
    const secondsLeft = secondsUntil(end)
    if (secondsLeft === undefined) return
    hasEnd = true
    if (secondsLeft) clock.start(secondsLeft)
    else void submission.submit()
  }
  watch(clock.left, (secondsLeft) => secondsLeft || submission.submit())

  /** The last sent answer, until the back end has confirmed that it is saved. */
  let unconfirmedAnswer: ExamAnswer | undefined

  async function storeAnswer(answer: ExamAnswer, exercises_id: string) {
    const isStored = async () =>
      !(await loadOpenQuestions()).list.some((open) => is(open.exercises_id, exercises_id))
    try {
      if (unconfirmedAnswer && (await asPageLoad(isStored))) {
        if (!isDeepEqual(unconfirmedAnswer, answer)) toast('修改前的答案已提交成功')
      } else {
        unconfirmedAnswer = answer
        await sendAndVerify(
          () => unwrap(pushAnswer({ user_id, ...answer, sn_id: progress.sn_id!, exercises_id })),
          isStored,
        )
      }
    } catch (failure) {
      if (!isRefusal(failure)) throw failure
      unconfirmedAnswer = undefined
      // If the user has already answered the question on another phone, the back end refuses the answer. The exam then continues.
      // Other errors are thrown.
      if (!(await tryQuietly(isStored))) throw failure
      toast(failure.message)
    }
    unconfirmedAnswer = undefined
  }

  /** Saves the answer and loads the next question. After the last question, the attempt is submitted. */
  async function submitAnswer(answer: ExamAnswer) {
    try {
      await (sending = storeAnswer(answer, question.data!.exercise.exercises_id))
    } catch (failure) {
      if (failure instanceof ReplyError) throw failure
      throw new ReplyError('答案没有提交成功，请检查手机网络后重试')
    } finally {
      sending = undefined
    }
    if (submission.state !== 'open') return
    if (progress.number >= progress.count) return submission.submit()
    progress.number++
    void question.reload()
  }

  return { progress, question, secondsLeft: clock.left, submission, submitAnswer }
}
