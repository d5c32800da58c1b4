import { forPage } from '@/api/ask'
import { isRefusal, Refused, taken } from '@/api/reply'
import { minuteOf } from '@/common/dates'
import { copyOf, isSame } from '@/common/json'
import { arrives } from '@/components/asking/lostAnswers'
import { loading } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { getDateSchedule, scheduceLesson } from './api/schedule'
import { planToSend } from './records/lessonPlan'
import type { CompletePlan } from './records/lessonPlan'

/** No teacher gives two lessons at a time. */
async function isPlanned({ date, slot, teacher, lesson }: CompletePlan) {
  const day = await taken(getDateSchedule({ teacher_id: teacher.id, date }))
  const start = minuteOf(`${date} ${slot.start}`)
  return Boolean(
    day?.list?.some((one) => minuteOf(one.start_time) === start && one.lessonInfo?.name === lesson.name),
  )
}

/** Plans a lesson. One whose answer got lost is looked for in the calendar before it is sent again. */
export function usePlanning() {
  let unanswered: CompletePlan | undefined

  return async (plan: CompletePlan) => {
    const done = loading()
    try {
      const before = unanswered
      if (before && (await forPage(() => isPlanned(before)))) {
        unanswered = undefined
        if (isSame(before, plan)) return
        throw new Refused('修改前的课程已排好，请返回查看')
      }
      unanswered = copyOf(plan)
      await arrives(
        () => taken(scheduceLesson({ ...planToSend(plan), user_id: getUser()?.id })),
        () => isPlanned(plan),
      )
      unanswered = undefined
    } catch (failure) {
      if (isRefusal(failure)) unanswered = undefined
      throw failure
    } finally {
      done()
    }
  }
}
