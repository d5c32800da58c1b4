import { forPage } from '@/api/ask'
import { isRefusal, Refused, taken } from '@/api/reply'
import { copyOf, isSame } from '@/common/json'
import { arrives } from '@/components/asking/lostAnswers'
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
      await arrives(
        () => taken(scheduceLesson({ ...planToSave(plan), user_id: getUser()?.id })),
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
    if (!before || !(await forPage(() => findPlanned(before)))) return send(plan)
    unanswered = undefined
    if (!isSame(before, plan)) throw new Refused('修改前的课程已排好，请返回查看')
  }
}
