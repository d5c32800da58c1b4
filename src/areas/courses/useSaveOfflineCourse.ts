import { checkReply, isRefusal, messageIn } from '@/api/reply'
import { isDeepEqual } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { editOfflineCourse } from './api/courses'
import { findCourse } from './findCourse'
import type { Course } from './records/course'
import type { SuccessMessage } from './useCourseForm'

/** Each cover has an address of its own, so no other course looks the same. */
const findSentCourse = ({ name, image_list }: Partial<Course>) =>
  findCourse({ name }, (one) => one.image_list === image_list)

/** Stores an offline course, and hands over the back end's word. A new one whose answer got lost isn't written twice. */
export function useSaveOfflineCourse(): (fields: Partial<Course>) => Promise<SuccessMessage> {
  let sent: Partial<Course> | undefined

  return async (fields: Partial<Course>): Promise<SuccessMessage> => {
    const arrived = sent && (await findSentCourse(sent))
    if (arrived && isDeepEqual(fields, sent)) return ''
    const id = fields.id ?? arrived?.id
    if (!id) sent = fields
    const reply = await sendAndVerify(
      async () =>
        checkReply(await editOfflineCourse({ ...fields, ...(id && { id }), user_id: getUser()?.id })),
      async () => !id && Boolean(await findSentCourse(fields)),
    ).catch((failure) => {
      if (isRefusal(failure)) sent = undefined
      throw failure
    })
    return messageIn(reply)
  }
}
