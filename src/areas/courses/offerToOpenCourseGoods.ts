import { unwrap } from '@/api/reply'
import { getObj } from '@/areas/goods/api/goods'
import { isOnSale } from '@/areas/goods/records/goodsSpu'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { isEmpty } from '@/common/codes'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { confirm, showAlert } from '@/platform/dialogs'
import type { open } from '@/platform/router'
import { hasPermission } from '@/store/globalData'
import type { Course } from './records/course'

type SoldCourse = Pick<Course, 'merchant_id' | 'price'>

/**
 * Warnings about the goods through which customers buy a course in the mall. The goods may not change with the course.
 * `price`: the goods still have the old price. `shelf`: the course is off the shelf, but customers can still buy the goods.
 */
const goodsWarnings = {
  price: {
    isAffected: ({ priceDown }: GoodsSpu, { price }: SoldCourse) =>
      !isEmpty(priceDown) && price !== undefined && Number(priceDown) !== Number(price),
    text: '商城里的课程商品不随课程改价，仍按原价出售',
    right: 'mall:goodspu:editPrice:price',
    buttonText: '修改商品价格',
    route: 'adminPackage/pages/mall/goodsspu/modifyPrice',
  },
  shelf: {
    isAffected: isOnSale,
    text: '课程已下架，但商城里的课程商品仍在出售',
    right: 'mall:goodsspu:edit',
    buttonText: '查看商品',
    route: 'adminPackage/pages/mall/goodsspu/detail',
  },
} as const

/**
 * Customers buy a course through goods in the mall, which may not change with the course. Warns the user if the goods still have
 * the old price, or if they are still on sale after the course was taken off the shelf. Returns whether the user has opened the
 * goods.
 */
export async function offerToOpenCourseGoods(
  course: SoldCourse,
  change: 'price' | 'shelf',
  openPage: typeof open,
): Promise<boolean> {
  const { merchant_id } = course
  const goods = isEmpty(merchant_id) ? undefined : await tryQuietly(() => unwrap(getObj(merchant_id!)))
  const { isAffected, text, right, buttonText, route } = goodsWarnings[change]
  if (!goods || !isAffected(goods, course)) return false
  const message = `${text}：￥${goods.priceDown}`
  if (!hasPermission(right)) await showAlert(message)
  else if (await confirm(message, buttonText, { cancelText: '知道了' })) {
    openPage(route, { id: goods.id })
    return true
  }
  return false
}
