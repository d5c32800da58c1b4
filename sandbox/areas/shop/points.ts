import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sumAmounts, rowsInPeriod } from '../../framework/statistics.ts'
import { timeDaysAgo } from '../../framework/values.ts'

/** Type codes for changes of a shop's points: received points and spent points. */
const [income, expense] = ['1', '-1']

/** Endpoints for the points that shops can give to their customers. */
export const shopPointsEndpoints: EndpointGroup = (api, { customers, pointsChanges, shops }) => {
  /** Returns all changes of the shops' points: top-ups by the platform, rewards for orders, and points returned after refunds. */
  function pointsMovements() {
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
        .filter((days) => timeDaysAgo(days, 1) >= shop.createTime)
        .map((days) => ({
          businessType: '平台充值',
          changeType: '转入',
          waterType: income,
          amount: 200_000,
          shopId: shop.id,
          createTime: timeDaysAgo(days, 0),
        })),
    )
    return [...rewards, ...bought]
  }

  api.get('/mall/pointsShopRecord/page', ({ query }) => {
    const { startTime = '', endTime = '' } = query
    return paginate(rowsInPeriod(pointsMovements(), [startTime, endTime]), { descs: 'create_time', ...query })
  })

  api.get('/das/admin/asset/:holder/summary/:kind', ({ params: { holder = '', kind } }) => {
    if (kind !== '3') refuse('资产类型不支持')
    const { id } = shops.get(holder.replace('shopId_', ''))
    const own = pointsMovements().filter((one) => one.shopId === id)
    const sumOf = (type: string | undefined) =>
      sumAmounts(own, (one) => (one.waterType === type ? one.amount : 0))
    return { added: sumOf(income), used: sumOf(expense), current: sumOf(income) - sumOf(expense) }
  })
}
