import { checkReply, unwrap, messageIn } from '@/api/reply'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { useAction } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { confirm, toast } from '@/platform/dialogs'
import { usePage } from '@/platform/router'
import { sharePage } from '@/platform/share'
import { storeValue } from '@/platform/storage'
import { useWindowTitle } from '@/platform/windowTitle'
import { getUser } from '@/store/service'
import {
  phpCheckUserByLessonInfo,
  phpDiscussFavorite,
  phpEducationLessonFindLessonInfo,
  phpEducationOrderOrder,
} from './api/learning'
import { isFreeCourse } from './records/course'
import type { CourseView, LearnerCourse } from './records/learning'
import { useFavoriteCourse } from './useFavoriteCourse'

/** Loads the course whose id is in the query, as the signed-in learner sees it. */
export function useLearnerCoursePage(view: CourseView) {
  const { id = '' } = usePage().query
  storeValue('currentCourseType', view)
  storeValue('currentCourseId', id)

  const course: Loaded<LearnerCourse> = useRecord<LearnerCourse>(async () => {
    const fields = { id, user_id: getUser()?.id }
    const [reply, isEnrolled] = await Promise.all([
      phpEducationLessonFindLessonInfo(fields),
      unwrap(phpCheckUserByLessonInfo(fields)).then(
        (data) => Object.keys(data?.orderInfo ?? {}).length > 0,
        // If the enrolment can't be loaded, its last known state is kept, so that enrolled learners don't lose access to the
        // lessons.
        () => course.data?.isEnrolled ?? false,
      ),
    ])
    const lesson = checkReply(reply).data?.data
    return { data: lesson && { ...lesson, isEnrolled } }
  })
  useWindowTitle(() => course.data?.name)

  /** Adds a visit (2 and 3, always sent together) or a share (4) to the platform's statistics. */
  const recordBehavior = (type: 2 | 3 | 4) =>
    void unwrap(phpDiscussFavorite({ lesson_id: id, user_id: getUser()?.id, type })).catch(() => undefined)
  recordBehavior(2)
  recordBehavior(3)

  function share() {
    recordBehavior(4)
    return sharePage(course.data?.name ?? '')
  }

  const sendOnce = createSendOnce()
  const { act: enrol, busy } = useAction(async () => {
    if (!course.data || !isFreeCourse(course.data)) return toast('B端只支持0元课程购买，请设置金额为0元')
    if (!(await confirm('确认报名该课程学习?', '报名', { title: '报名' }))) return
    const user = getUser()?.id
    const lesson_list = JSON.stringify([{ lesson_id: id, quantity: 1 }])
    const order = { buyer_id: user, student_id: user, lesson_list, action: 1 } as const
    const reply = await sendOnce(
      id,
      async () => checkReply(await phpEducationOrderOrder(order)),
      async () => {
        await course.load()
        return course.failure ? undefined : (course.data?.isEnrolled ?? false)
      },
    )
    toast(messageIn(reply) || '报名成功')
    await course.load()
  })

  return { id, view, course, favorite: useFavoriteCourse(id), share, enrol, busy }
}

export type LearnerCoursePageModel = ReturnType<typeof useLearnerCoursePage>
