import { ReplyError } from '@/api/reply'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { findStudent } from './api/students'
import type { Student } from './records/student'

/**
 * Loads the latest record of a student before it is edited. Throws an error if the student has been assigned to another teacher.
 * If loading fails, returns the old record.
 */
export async function requireLatestStudent(staleStudent: Student): Promise<Student> {
  const found = await tryLoadBeforeAction(() => findStudent(staleStudent))
  if (found === null) throw new ReplyError('没有找到学员，可能已指派给其他老师')
  return found ?? staleStudent
}
