import { isRefusal, Refused, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { copyOf, isSame } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { scheduceLesson } from './api/schedule'
import { findPlanned } from './findPlanned'
import { planToSave } from './records/lessonPlan'
import type { LessonPlan } from './records/lessonPlan'

/** Plans a lesson. One whose answer got lost is looked for in the calendar before anything is sent again. */
export function usePlanning() {
  let unanswered: LessonPlan | undefined

  async function send(plan: LessonPlan) {
    unanswered = copyOf(plan)
    try {
      await sendAndVerify(
        () => unwrap(scheduceLesson({ ...planToSave(plan), user_id: getUser()?.id })),
        () => findPlanned(plan),
      )
      unanswered = undefined
    } catch (failure) {
      if (isRefusal(failure)) unanswered = undefined
      throw failure
    }
  }

  return async (plan: LessonPlan) => {
    const before = unanswered
    if (!before || !(await asPageLoad(() => findPlanned(before)))) return send(plan)
    unanswered = undefined
    if (!isSame(before, plan)) throw new Refused('修改前的课程已排好，请返回查看')
  }
}
