import { isRefusal, ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { deepCopy, isDeepEqual } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { scheduceLesson } from './api/schedule'
import { isLessonPlanStored } from './isLessonPlanStored'
import { toLessonPlanPayload } from './records/lessonPlan'
import type { LessonPlan } from './records/lessonPlan'

/** Plans a lesson. If a response was lost, the app checks the timetable before sending the lesson again. */
export function usePlanLessonOnce(): (plan: LessonPlan) => Promise<void> {
  let unanswered: LessonPlan | undefined

  async function send(plan: LessonPlan) {
    unanswered = deepCopy(plan)
    try {
      await sendAndVerify(
        () => unwrap(scheduceLesson({ ...toLessonPlanPayload(plan), user_id: getUser()?.id })),
        () => isLessonPlanStored(plan),
      )
      unanswered = undefined
    } catch (failure) {
      if (isRefusal(failure)) unanswered = undefined
      throw failure
    }
  }

  return async (plan: LessonPlan) => {
    const before = unanswered
    if (!before || !(await asPageLoad(() => isLessonPlanStored(before)))) return send(plan)
    unanswered = undefined
    if (!isDeepEqual(before, plan)) throw new ReplyError('修改前的课程已排好，请返回查看')
  }
}
