import { sampleIdGenerator, pickCyclic } from '../../framework/values.ts'
import type { HealthFile } from '../health/files.samples.ts'
import type { Teacher } from './teachers.samples.ts'

/** Creates a student for every second health file and for the first customer's file. */
export function sampleStudents(files: HealthFile[], teachers: Teacher[]) {
  const id = sampleIdGenerator('student')
  const first = files.filter(({ self }) => !self).slice(0, 1)
  return [...files.filter((_, place) => place % 2), ...first].map((file, n) => {
    const teacher = pickCyclic(teachers.slice(0, 6), n)
    return {
      id: id(),
      sn: file.id,
      user_id: file.userId,
      name: file.realName,
      phone: file.phone,
      /** Id of a teacher record. `assistant_id` is a user id instead. */
      teacher_id: teacher.id,
      assistant_id: teacher.assistant_id,
      assistantTeacherSchoolId: teacher.school_id,
      assistantTeacherList: [] as { id: string; name?: string }[],
      remark: '',
      image_remark: '',
    }
  })
}

export type Student = ReturnType<typeof sampleStudents>[number]
