/*
 * Asks for the teacher record by the signed-in user's id and takes the school id from it.
 */
import { unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'
import { getTeacherInfo } from './api/teachers'

/** Returns the school of the signed-in teacher. */
export async function loadOwnSchoolId(): Promise<Code | null | undefined> {
  const teacher = await unwrap(asPageLoad(() => getTeacherInfo({ b_user_id: getUser()?.id })))
  const school = teacher?.info?.school_id
  // The id 0 counts as no school, so callers get undefined.
  return is(school, 0) ? undefined : school
}
