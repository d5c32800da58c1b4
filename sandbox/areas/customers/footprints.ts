import type { Part } from '../../app.ts'
import { paged } from '../../frame/rows.ts'
import { daysAgo, idGenerator, pick, pseudoRandom } from '../../frame/values.ts'
import { isDeal, itemsSold } from '../orders/order.ts'

/** What people do with the goods of a shop: look at them, mostly, keep them in mind or put them into the cart. */
const deeds = [1, 1, 6, 1, 11]

/** Beside goods. */
const others = [
  { type: 2, title: '城南鲜果生活超市（吴中路旗舰店）' },
  { type: 3, title: '换季时皮肤发干，先看这三件事' },
  { type: 5, title: '五分钟肩颈放松操' },
]

/** What customers have looked at and bought in the mall. */
export const footprints: Part = (api, { customers, goods, orders }) => {
  const id = idGenerator('userfootprint')
  const visits = customers.rows.flatMap((customer, index) => {
    const offered = goods.rows.filter(({ shopId }) => shopId === customer.shopId)
    return Array.from({ length: pick([23, 4, 0, 9], index) }, (_, at) => ({
      id: id(),
      userId: customer.id,
      ...(at % 4 === 3 || !offered.length
        ? pick(others, at)
        : { type: pick(deeds, at), title: pick(offered, pseudoRandom(at, 97)).name }),
      createTime: daysAgo(1 + 2 * at, 0.7),
    }))
  })

  api.get('/mall/userfootprint/page', ({ query }) => {
    const bought = orders.rows
      .filter((order) => order.userId === query.userId && isDeal(order))
      .flatMap(({ userId, createTime, ...order }) =>
        itemsSold(order).map(({ id, spuName: title }) => ({ id, userId, type: 10, title, createTime })),
      )
    return paged([...visits, ...bought], { ...query, descs: 'create_time' })
  })
}
