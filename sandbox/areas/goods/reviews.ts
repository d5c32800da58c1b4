/*
 * Derives sample reviews from the orders in the store and lets a shop page through them and answer
 * them. The reviews are generated once, when the endpoints are registered, so orders and goods
 * must be in the store by then, and orders that change later don't add reviews. A review counts as
 * answered as soon as it has a `replyTime`, both for generated replies and for those sent by the
 * shop.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, pickCyclic, pseudoRandom, timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

const HOUR = 60 * 60 * 1000
const MAX_REPLY_LENGTH = 200

/** Sample review texts by goods type. An empty text is a review with stars only. */
const opinions: Record<number, string[]> = {
  1: [
    '包装很严实，到手没有磕碰，家里老人小孩都爱吃。',
    '',
    '第二次回购了，品质一如既往，就是这次配送晚了半天，希望改进。',
    '分量足，日期新鲜，比楼下超市划算。',
    '有两个压坏了，联系客服当场就退了差价，处理得很快。',
    '还可以，和图片基本一致。',
  ],
  2: [
    '师傅手法很专业，全程没有推销，下次还来。',
    '环境干净，预约后基本不用等。',
    '',
    '效果不错，就是停车不太方便。',
  ],
  20: [
    '味道很正宗，汤料给得足。',
    '送来还是热的，米饭稍微硬了一点。',
    '',
    '一个人吃刚刚好，下次试试别的菜。',
  ],
}
const replies = [
  '感谢您的支持，欢迎再次光临！',
  '非常抱歉给您带来不便，我们已经提醒配送员，下次一定准时送达。',
  '谢谢您的认可，祝您生活愉快！',
]

/** Creates one review for each reviewed order, about the first goods of the order. */
function sampleReviews({ consigned, goods, orders }: Store) {
  const offered = [...goods.rows, ...consigned.rows]
  const id = sampleIdGenerator('goodsappraises')
  const reviewed = orders.rows
    .filter((order) => order.appraisesStatus === '1')
    .flatMap((order) => {
      // Expects at least one item in each reviewed order.
      const orderItem = order.listOrderItem[0]!
      const goodsSpu = offered.find((spu) => spu.id === orderItem.spuId)
      // Orders whose goods are in neither table are dropped here, before numbering, so `n` below
      // has no gaps.
      return goodsSpu ? [{ order, orderItem, goodsSpu }] : []
    })
  return reviewed.map(({ order, orderItem, goodsSpu }, n) => {
    // The remainders spread the variants over the reviews. Reviews 3, 9 and 15 are anonymous, and
    // 1, 4 and 7 have a reply. Review 2 gets 3 stars for the goods, 5 for service and 4 for
    // logistics.
    const isNamed = n % 6 !== 3
    const written = Date.parse(order.createTime) + (2 + pseudoRandom(n, 40)) * HOUR
    const isAnswered = n % 3 === 1
    return {
      id: id(),
      shopId: order.shopId,
      orderId: order.id,
      orderNo: order.orderNo,
      orderItem,
      goodsSpu,
      nickName: isNamed ? order.userName : '',
      headimgUrl: isNamed ? order.headimgUrl : '',
      goodsScore: 5 - (n % 7 === 2 ? 2 : 0),
      serviceScore: 5 - (n % 5 === 4 ? 1 : 0),
      logisticsScore: 5 - (n % 4 === 2 ? 1 : 0),
      content: pickCyclic(opinions[goodsSpu.goodsType] ?? opinions[2]!, n),
      sellerReply: isAnswered ? pickCyclic(replies, n) : null,
      replyTime: isAnswered ? timeText(written + 3 * HOUR) : null,
      createTime: timeText(written),
    }
  })
}

export const goodsReviewEndpoints: EndpointGroup = (api, store) => {
  const records = createTable(sampleReviews(store))

  // A shop id in the query takes precedence over the current shop.
  api.get('/mall/goodsappraises/page', ({ shopId, query }) => paginate(records.rows, { shopId, ...query }))
  api.put<{ id: string; sellerReply?: string }>('/mall/goodsappraises', ({ body: { id, sellerReply } }) => {
    if (!sellerReply) return refuse('请填写回复内容')
    if (sellerReply.length > MAX_REPLY_LENGTH) refuse(`回复内容不能超过${MAX_REPLY_LENGTH}个字`)
    // Only one reply is possible. Generated replies have a `replyTime` too, so they can't be
    // overwritten either.
    if (records.get(id).replyTime) refuse('该评价已经回复过了')
    return records.change({ id, sellerReply, replyTime: timeText() })
  })
}
