import { checkReply, isRefusal, messageIn } from '@/api/reply'
import { isEquivalent } from '@/common/compare'
import { isDeepEqual } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { editOfflineCourse } from './api/courses'
import { findCourse } from './findCourse'
import type { Course } from './records/course'
import type { SuccessMessage } from './useCourseForm'

/** Finds a course by its name and covers. Each uploaded cover has its own address, so other courses can't match. */
const findSentCourse = ({ name, image_list }: Partial<Course>) =>
  findCourse({ name }, (one) => isEquivalent(one.image_list, image_list))

/** Saves an offline course and returns the message from the back end. If a response was lost, a new course isn't added twice. */
export function useSaveOfflineCourse(): (fields: Partial<Course>) => Promise<SuccessMessage> {
  /** A new course that was sent. It may have been added although its response got lost. */
  let sent: Partial<Course> | undefined
  /** Id of the course, also of a new one that was found after its response got lost. */
  let id: string | undefined

  return async (fields: Partial<Course>): Promise<SuccessMessage> => {
    const arrived = sent && (await findSentCourse(sent))
    if (arrived && isDeepEqual(fields, sent)) return ''
    id ??= fields.id ?? arrived?.id
    sent = id ? undefined : fields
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
