import type { Part } from '../../app.ts'
import { total, within } from '../../frame/figures.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import { daysAgo } from '../../frame/values.ts'

/** Points that a shop buys, as an income, and those that it hands out. */
const [income, expense] = ['1', '-1']

/** The points that shops have for their customers. */
export const points: Part = (api, { customers, pointsChanges, shops }) => {
  /** The platform tops the account up. Orders earn the customers points, and refunds take them back. */
  function movements() {
    const rewards = pointsChanges.rows.map(({ userId, points, shopId, createTime }) => {
      const { headimgUrl: headimgUr, nickName, userCode } = customers.get(userId)
      return {
        businessType: '消费奖励',
        changeType: points > 0 ? '发放' : '退回',
        waterType: points > 0 ? expense : income,
        amount: Math.abs(points),
        headimgUr,
        nickName,
        userCode,
        shopId,
        createTime,
      }
    })
    const bought = shops.rows.flatMap((shop) =>
      [0, 30, 60, 90]
        .filter((days) => daysAgo(days, 1) >= shop.createTime)
        .map((days) => ({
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
