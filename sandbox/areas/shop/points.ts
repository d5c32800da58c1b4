import type { Part } from '../../app.ts'
import { total, within } from '../../frame/figures.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import { daysAgo } from '../../frame/values.ts'

/** Points that a shop buys, as an income, and those that it hands out. */
const [income, expense] = ['1', '-1']

/** The points that shops have for their customers. */
export const points: Part = (api, { orders, shops }) => {
  /** The platform tops the account up. Each payment earns the customer points, and some give them back. */
  function movements() {
    const paid = orders.rows.filter((order) => order.isPay === '1')
    const rewards = paid.map((order, index) => ({
      businessType: '消费奖励',
      changeType: index % 8 ? '发放' : '退回',
      waterType: index % 8 ? expense : income,
      amount: Math.floor(order.paymentPrice),
      headimgUr: order.headimgUrl,
      nickName: order.userName,
      userCode: order.userInfo.userCode,
      shopId: order.shopId,
      createTime: order.createTime,
    }))
    const bought = shops.rows.flatMap((shop) =>
      [0, 30, 60, 90].map((days) => ({
        businessType: '平台充值',
        changeType: '转入',
        waterType: income,
        amount: 200_000,
        shopId: shop.id,
        createTime: daysAgo(days, 0),
      })),
    )
    return [...rewards, ...bought]
  }

  api.get('/mall/pointsShopRecord/page', ({ query }) => {
    const { startTime = '', endTime = '' } = query
    return paged(within(movements(), [startTime, endTime]), { descs: 'create_time', ...query })
  })

  api.get('/das/admin/asset/:holder/summary/:kind', ({ params: { holder = '', kind } }) => {
    if (kind !== '3') refuse('资产类型不支持')
    const { id } = shops.get(holder.replace('shopId_', ''))
    const own = movements().filter((one) => one.shopId === id)
    const sumOf = (type: string | undefined) => total(own, (one) => (one.waterType === type ? one.amount : 0))
    return { added: sumOf(income), used: sumOf(expense), current: sumOf(income) - sumOf(expense) }
  })
}
