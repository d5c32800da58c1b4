import { ReplyError } from '@/api/reply'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { findStudent } from './api/students'
import type { Student } from './records/student'

/** A student as he stands by now, as far as one knows. Whom a colleague looks after, nobody takes back by an old list. */
export async function requireLatestStudent(staleStudent: Student): Promise<Student> {
  const found = await tryLoadBeforeAction(() => findStudent(staleStudent))
  if (found === null) throw new ReplyError('没有找到学员，可能已指派给其他老师')
  return found ?? staleStudent
}
