import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator, pickCyclic, pseudoRandom } from '../../framework/values.ts'
import { isPaidAndKept, unrefundedItems } from '../orders/order.ts'

/** Types of the sample customers' activities. 1: viewed a product, 6: marked it as a favourite, 11: added it to the cart. */
const goodsFootprintTypes = [1, 1, 6, 1, 11]

/** Shops, articles and videos that sample customers have viewed. */
const otherFootprints = [
  { type: 2, title: '城南鲜果生活超市（吴中路旗舰店）' },
  { type: 3, title: '换季时皮肤发干，先看这三件事' },
  { type: 5, title: '五分钟肩颈放松操' },
]

/** Endpoint that lists everything that a customer has viewed and bought in the mall. */
export const footprintEndpoints: EndpointGroup = (api, { customers, goods, orders }) => {
  const id = sampleIdGenerator('userfootprint')
  const visits = customers.rows.flatMap((customer, index) => {
    const offered = goods.rows.filter(({ shopId }) => shopId === customer.shopId)
    return Array.from({ length: pickCyclic([23, 4, 0, 9], index) }, (_, at) => ({
      id: id(),
      userId: customer.id,
      ...(at % 4 === 3 || !offered.length
        ? pickCyclic(otherFootprints, at)
        : {
            type: pickCyclic(goodsFootprintTypes, at),
            title: pickCyclic(offered, pseudoRandom(at, 97)).name,
          }),
      createTime: timeDaysAgo(1 + 2 * at, 0.7),
    }))
  })

  api.get('/mall/userfootprint/page', ({ query }) => {
    const bought = orders.rows
      .filter((order) => order.userId === query.userId && isPaidAndKept(order))
      .flatMap(({ userId, createTime, ...order }) =>
        unrefundedItems(order).map(({ id, spuName: title }) => ({ id, userId, type: 10, title, createTime })),
      )
    return paginate([...visits, ...bought], { ...query, descs: 'create_time' })
  })
}
