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

/** An attempt at an examination, from question to question until it is handed in. */
export function useExamAttempt(exam: Omit<StartedExam, 'auto_submit'>, type: Code) {
  const user_id = getUser()?.id
  const progress = shallowReactive({ sn_id: exam.id, number: 1, count: 0 })
  const getAttempt = () => ({ user_id, exam_id: exam.exam_id, sn_id: progress.sn_id! })

  async function loadOpenQuestions() {
    const { list, count, sn_id } = (await unwrap(notPushExercisesList(getAttempt()))) ?? {}
    // An answer without a list does not say that all is done.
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
  // An answer that the user has confirmed still belongs to the attempt.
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
    // One that has begun on this phone has all its time, and shows how its clock and the platform's differ.
    if (exam.ends && over) correctServerNow(over - Number(exam.ends) + Date.now())
    const secondsLeft = secondsUntil(end)
    if (secondsLeft === undefined) return
    hasEnd = true
    if (secondsLeft) clock.start(secondsLeft)
    else void submission.submit()
  }
  watch(clock.left, (secondsLeft) => secondsLeft || submission.submit())

  /** The answer to the question at hand of which nobody knows whether it has arrived. */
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
      // On another phone the user may have answered the question already.
      if (!(await tryQuietly(isStored))) throw failure
      toast(failure.message)
    }
    unconfirmedAnswer = undefined
  }

  /** Stores the answer and goes on to the next question. After the last one the attempt is handed in. */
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
