import { checkReply, messageIn, ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { getPage } from '@/areas/goods/api/goods'
import { is } from '@/common/codes'
import { isEquivalent } from '@/common/compare'
import { isDeepEqual } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { addGoods } from './api/courseGoods'
import { editCourse } from './api/courses'
import { findCourse } from './findCourse'
import type { Course } from './records/course'
import type { CourseDraft } from './records/courseDraft'
import { toCourseGoodsPayload } from './records/onlineCourse'
import type { CourseGoods } from './records/onlineCourse'
import type { SuccessMessage } from './useCourseForm'

/**
 * Finds the goods through which a course is sold, by name, pictures and price. Each uploaded picture has its own address, so
 * other goods can't match.
 */
async function findCourseGoods({ name, picUrls, skus: [sku] }: CourseGoods) {
  const query = { current: 1, size: 50, descs: 'create_time', goodsType: 2, name: name.trim() }
  const page = await unwrap(asPageLoad(() => getPage(query)))
  const isWanted = ({ priceDown }: { priceDown?: unknown }) => Number(priceDown) === Number(sku!.salesPrice)
  return page?.records?.find((one) => isEquivalent(one.picUrls, picUrls) && isWanted(one))?.id
}

async function createCourseGoods(goods: CourseGoods) {
  let found: string | undefined
  const reply = await sendAndVerify(
    () => addGoods(goods),
    async () => Boolean((found = await findCourseGoods(goods))),
  )
  const id = found ?? checkReply(reply)?.data
  if (!id) throw new ReplyError(messageIn(reply), reply)
  return id
}

/**
 * Saves an online course. If there are no goods yet through which customers buy the course, adds them first. Returns the message
 * from the back end. If a step fails, the next attempt continues with the records that already exist.
 */
export function useSaveOnlineCourse(
  if_more: 1 | -1,
): (draft: CourseDraft, fields: Partial<Course>) => Promise<SuccessMessage> {
  let lastGoods: { goods: CourseGoods; id?: string } | undefined
  let sent: Partial<Course> | undefined

  async function findOrCreateGoods(draft: CourseDraft) {
    const goods = toCourseGoodsPayload(draft)
    const isTried = isDeepEqual(goods, lastGoods?.goods)
    lastGoods = { goods, id: isTried ? (lastGoods!.id ?? (await findCourseGoods(goods))) : undefined }
    return (lastGoods.id ??= await createCourseGoods(goods))
  }

  const findSentCourse = async ({ name, merchant_id }: Partial<Course>) =>
    findCourse({ if_more, name }, (one) => is(one.merchant_id, merchant_id!))

  return async (draft: CourseDraft, fields: Partial<Course>) => {
    const stored = draft.id ? draft : sent && (await findSentCourse(sent))
    const merchant_id = stored?.merchant_id || (await findOrCreateGoods(draft))
    const course = { ...fields, ...(stored && { id: stored.id }), if_more, merchant_id }
    if (!stored) sent = course
    const reply = await sendAndVerify(
      () => editCourse({ ...course, user_id: getUser()?.id }),
      async () => !stored && Boolean(await findSentCourse(course)),
    )
    const word = messageIn(reply && checkReply(reply))
    // After saving, the form uses this id to load the goods and compare their price with the price of the course.
    draft.merchant_id = merchant_id
    return word
  }
}
