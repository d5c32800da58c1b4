/*
 * Lists teachers, returns one teacher's profile with lesson counts, and stores profile changes.
 * The main fields and extendInfo are edited by separate endpoints, and each change leaves the
 * other part alone. Recommended courses are stored as comma-separated ids and turned into full
 * course replies when the profile is read.
 */
import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginateForScript, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import { pseudoRandom } from '../../framework/values.ts'
import { countTeacherLessonsByPeriod } from './schedule.ts'
import { toCourseReply } from './toCourseReply.ts'

interface Query {
  id?: string
  b_user_id?: string
  assistant_id?: string
  page?: number
  limit?: number
}

export const teacherEndpoints: EndpointGroup = (api, store) => {
  const { courses, teachers, users } = store

  api.script<Query>('education.teacher_getTeacherList', ({ fields: { assistant_id, b_user_id, ...page } }) =>
    paginateForScript(filterAndSort(teachers.rows.filter(canAccess), { b_user_id, assistant_id }), page),
  )

  api.script<Query>('education.teacher_findTeacherInfo', ({ fields }) => {
    // An id takes precedence over b_user_id. Some teachers have an empty b_user_id, and the extra
    // check keeps an empty value in the request from matching them.
    const teacher = teachers.rows.find(({ id, b_user_id }) =>
      fields.id ? id === fields.id : b_user_id && b_user_id === fields.b_user_id,
    )
    if (!teacher) {
      // An existing user who isn't a teacher gets the -1 reply below, so the client can tell this
      // case from an unknown account.
      if (!fields.id && !users.rows.some(({ id }) => id === fields.b_user_id)) refuse('用户不存在')
      return jsonResponse(scriptReply(-1, '您还不是教师', null))
    }
    const { extendInfo, recommend_lesson_ids, ...info } = teacher
    // Depends on the row position, not on the id: the first teacher gets 6, the second 7.
    const place = 6 + teachers.rows.indexOf(teacher)
    return {
      info,
      extendInfo,
      recommendLessonList: recommend_lesson_ids
        .split(',')
        .filter(Boolean)
        .map((id) => toCourseReply(store, courses.get(id))),
      otherData: {
        ...countTeacherLessonsByPeriod(store, teacher.id),
        appraiseCount: 30 + pseudoRandom(place, 50),
        appraiseGrade: 4.8,
      },
    }
  })

  api.script<Record<string, string>>('education.teacher_editTeacher', ({ fields }) => {
    const { id, name, image_url, work_status, recommend_lesson_ids, user_id } = fields
    const teacher = teachers.get(id)
    if (!users.rows.some((user) => user.id === user_id)) refuse('用户不存在')
    if (!name || !image_url) refuse('请完善教师名称和头像')
    // The courses are looked up before anything is stored, and the results are discarded. Empty
    // parts are skipped, so an empty string causes no lookup.
    for (const lesson of recommend_lesson_ids?.split(',').filter(Boolean) ?? []) courses.get(lesson)
    // An empty work_status keeps the old value, whereas an empty recommend_lesson_ids clears the
    // list. Only a missing recommend_lesson_ids keeps it.
    teachers.change({
      id,
      name,
      image_url,
      work_status: work_status ? Number(work_status) : teacher.work_status,
      recommend_lesson_ids: recommend_lesson_ids ?? teacher.recommend_lesson_ids,
    })
  })

  /** Changes a teacher's profile. Fields that are missing in the request keep their value. */
  api.script('education.teacher_editTeacherExtend', ({ fields }) => {
    const { extendInfo, id } = teachers.get(fields.teacher_id)
    // Only names that extendInfo already has are accepted, so teacher_id and unknown fields aren't
    // stored in it.
    const sent = Object.entries(fields).filter(([name]) => name in extendInfo)
    teachers.change({ id, extendInfo: { ...extendInfo, ...Object.fromEntries(sent) } })
  })
}
