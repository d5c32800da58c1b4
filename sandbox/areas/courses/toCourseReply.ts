import type { Store } from '../../store.ts'
import type { Course } from './courses.samples.ts'
import { allCategories } from './school.samples.ts'

const kinds: Record<number, string> = { 1: '图文', 2: '音频', 3: '视频', 4: '直播' }

/** Adds the names of the category and the medium, the teacher and the number of sales to a course. */
export function toCourseReply({ courseOrders, teachers }: Store, course: Course) {
  const sold = courseOrders.rows.filter(
    ({ lessonId, pay_status }) => lessonId === course.id && pay_status === 20,
  ).length
  const teacher = teachers.rows.find(({ id }) => id === course.teacher_id)
  return {
    ...course,
    cate_name: allCategories.find(({ id }) => id === course.cate_id)?.cate_name,
    exh_type_txt: kinds[course.exh_type],
    teacherInfo: teacher && {
      id: teacher.id,
      name: teacher.name,
      image_url: teacher.image_url,
      introduce: teacher.introduce,
    },
    payCount: sold,
    sellCount: Number(course.virtual_num) + sold,
  }
}
