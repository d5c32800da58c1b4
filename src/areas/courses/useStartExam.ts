import { unwrap } from '@/api/reply'
import { is, isEmpty } from '@/common/codes'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { useAction } from '@/components/requests/useAction'
import { confirm, toast } from '@/platform/dialogs'
import { open } from '@/platform/router'
import { getUser } from '@/store/service'
import { getApiExamListType10, joinExam } from './api/exams'
import { appSwitchLimitOrOne, hasAttemptInProgress, canStartOrResumeExam } from './records/attempt'
import type { Exam, StartedExam } from './records/exam'

const startWarning =
  '请注意是否已经准备充分的时间进行考试，在中途无法暂停，退出小程序或者退出考试都将按照当前答题进行提交。'

const sendOnce = createSendOnce()

/**
 * Starts a new attempt at an exam, which uses up one of the allowed attempts. If the response is lost, the user can resume the
 * attempt.
 */
async function startAttempt(exam: Exam): Promise<StartedExam | null | undefined> {
  const { id: user_id, username, phone } = getUser() ?? {}
  const hasBegun = async () => {
    const found = await unwrap(getApiExamListType10({ user_id, subject_id: '', is_full: 0 }))
    return (found?.list ?? []).some((one) => is(one.id, exam.id) && hasAttemptInProgress(one))
  }
  const fields = { user_id, exam_id: exam.id, user_name: username, user_phone: phone }
  return sendOnce(exam.id, () => unwrap(joinExam(fields)), hasBegun, { loadingText: '考题加载中' })
}

/** Opens an exam after the user has confirmed. Starts a new attempt or resumes the one in progress. */
export const useStartExam = () =>
  useAction(async (exam: Exam) => {
    if (!canStartOrResumeExam(exam)) return toast('考试次数已用完')
    const texts = { title: '确认是否考试', cancelText: '再考虑下' }
    if (!(await confirm(`“${exam.name}”\n${startWarning}`, '确认开始', texts))) return
    const asked = Date.now()
    const begun = hasAttemptInProgress(exam) ? undefined : await startAttempt(exam)
    open('microClass/pages/examination/questionMaking/questionMaking', {
      id: begun?.id,
      ends: begun?.id && !isEmpty(exam.exam_time) ? asked + 1000 * Number(exam.exam_time) : undefined,
      exam_id: exam.id,
      auto_submit: appSwitchLimitOrOne(exam),
      type: exam.type,
    })
  })
