import { ReplyError } from '@/api/reply'
import { tryReadLatest } from '@/components/requests/readLatest'
import { findStudent } from './api/students'
import type { Student } from './records/student'

/** A student as he stands by now, as far as one knows. Whom a colleague looks after, nobody takes back by an old list. */
export async function loadLatestStudent(staleStudent: Student): Promise<Student> {
  const found = await tryReadLatest(() => findStudent(staleStudent))
  if (found === null) throw new ReplyError('没有找到学员，可能已指派给其他老师')
  return found ?? staleStudent
}
