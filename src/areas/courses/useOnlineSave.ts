import { checkReply, messageIn, Refused, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { getPage } from '@/areas/goods/api/goods'
import { is } from '@/common/codes'
import { isSame } from '@/common/json'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { getUser } from '@/store/service'
import { addGoods } from './api/courseGoods'
import { editCourse } from './api/lessons'
import { findCourse } from './findCourse'
import type { CourseDraft } from './records/courseDraft'
import type { Lesson } from './records/lesson'
import { goodsOf } from './records/onlineCourse'
import type { CourseGoods } from './records/onlineCourse'

/** Each cover has an address of its own, so nothing else that the shop sells looks the same. */
async function findGoods({ name, picUrls, skus: [sku] }: CourseGoods) {
  const query = { current: 1, size: 50, descs: 'create_time', goodsType: 2, name }
  const page = await unwrap(asPageLoad(() => getPage(query)))
  const isWanted = ({ priceDown }: { priceDown?: unknown }) => Number(priceDown) === Number(sku!.salesPrice)
  return page?.records?.find((one) => isSame(one.picUrls, picUrls) && isWanted(one))?.id
}

async function makeGoods(goods: CourseGoods) {
  let found: string | undefined
  const reply = await sendAndVerify(
    () => addGoods(goods),
    async () => Boolean((found = await findGoods(goods))),
  )
  const id = found ?? checkReply(reply)?.data
  if (!id) throw new Refused(messageIn(reply), reply)
  return id
}

/**
 * Stores a course that is sold online, first its goods, then the course itself, and hands over the back end's word. When one
 * of them fails, the next try goes on from what there is, also where only the answer has got lost.
 */
export function useOnlineSave(if_more: 1 | -1) {
  let tried: { goods: CourseGoods; id?: string } | undefined
  let sent: Partial<Lesson> | undefined

  async function goodsFor(draft: CourseDraft) {
    const goods = goodsOf(draft)
    const isTried = isSame(goods, tried?.goods)
    tried = { goods, id: isTried ? (tried!.id ?? (await findGoods(goods))) : undefined }
    return (tried.id ??= await makeGoods(goods))
  }

  const findSent = async ({ name, merchant_id }: Partial<Lesson>) =>
    findCourse({ if_more, name }, (one) => is(one.merchant_id, merchant_id!))

  return async (draft: CourseDraft, fields: Partial<Lesson>) => {
    const stored = draft.id ? draft : sent && (await findSent(sent))
    const merchant_id = stored?.merchant_id || (await goodsFor(draft))
    const course = { ...fields, ...(stored && { id: stored.id }), if_more, merchant_id }
    if (!stored) sent = course
    const reply = await sendAndVerify(
      () => editCourse({ ...course, user_id: getUser()?.id }),
      async () => !stored && Boolean(await findSent(course)),
    )
    const word = messageIn(reply && checkReply(reply))
    // They may have been made for an earlier try, at another price.
    draft.merchant_id = merchant_id
    return word
  }
}
