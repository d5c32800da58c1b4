import { checkReply, isRefusal, messageIn } from '@/api/reply'
import { isSame } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { editOfflineCourse } from './api/lessons'
import { findCourse } from './findCourse'
import type { Lesson } from './records/lesson'

/** Each cover has an address of its own, so no other course looks the same. */
const findSent = ({ name, image_list }: Partial<Lesson>) =>
  findCourse({ name }, (one) => one.image_list === image_list)

/** Stores an offline course, and hands over the back end's word. A new one whose answer got lost isn't written twice. */
export function useOfflineSave() {
  let sent: Partial<Lesson> | undefined

  return async (fields: Partial<Lesson>): Promise<string> => {
    const arrived = sent && (await findSent(sent))
    if (arrived && isSame(fields, sent)) return ''
    const id = fields.id ?? arrived?.id
    if (!id) sent = fields
    const reply = await sendAndVerify(
      async () =>
        checkReply(await editOfflineCourse({ ...fields, ...(id && { id }), user_id: getUser()?.id })),
      async () => !id && Boolean(await findSent(fields)),
    ).catch((failure) => {
      if (isRefusal(failure)) sent = undefined
      throw failure
    })
    return messageIn(reply)
  }
}
