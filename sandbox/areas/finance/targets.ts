import type { EndpointGroup } from '../../api.ts'
import { type Row, runAs, paginate, filterAndSort, createTable } from '../../framework/createTable.ts'
import {
  periodBefore,
  groupRows,
  thisMonth,
  today,
  sumAmounts,
  rowsInPeriod,
} from '../../framework/statistics.ts'
import { sampleIdGenerator, roundMoney } from '../../framework/values.ts'
import { isActiveShopStaff } from '../customers/staff.ts'
import { type Order, createOrderAndCardUseQueries, calculateSalesFigures, totalSpent } from './figures.ts'

interface Objective {
  shopId: string
  objectiveType: string
  objectiveName: string
  targetValue: number
}

interface StaffTarget extends Row {
  userId: string
  shopId: string
  payOrderAmount: number
  payCardAmount: number
}

/** Monthly targets of the first sample shop. The other sample shops have no targets. */
const sampleObjectives = { 营收目标: 200000, 售卡目标: 180000, 耗卡目标: 160000, 拉新目标: 10 }

/** Endpoints for the monthly targets of shops and their staff, and for the results so far. */
export const targetEndpoints: EndpointGroup = (api, store) => {
  const { appointments, customers, shops, users } = store
  const { ordersIn, usesIn } = createOrderAndCardUseQueries(store)

  const objectiveId = sampleIdGenerator('businessobjective')
  const objectives = createTable(
    Object.entries(sampleObjectives).map(([objectiveName, targetValue], index) => ({
      id: objectiveId(),
      shopId: shops.rows[0]!.id,
      objectiveType: String(index + 1),
      objectiveName,
      targetValue,
    })),
  )
  const findObjective = (shopId?: string, type?: string) =>
    objectives.rows.find((one) => one.shopId === shopId && one.objectiveType === type)

  /**
   * Calculates what a shop has achieved towards a target. Uses the target's name, because the app's pages use different type
   * codes for the same target.
   */
  function calculateAchievedValue({ shopId, objectiveName }: Objective, month = thisMonth()): number {
    if (objectiveName.startsWith('拉新'))
      return rowsInPeriod(filterAndSort(customers.rows, { shopId }), [month, month]).length
    if (objectiveName.startsWith('耗卡')) return totalSpent(usesIn(shopId, [month, month]))
    const orders = ordersIn(shopId, [month, month])
    const isMeant = (order: Order) => !objectiveName.startsWith('售卡') || order.orderType === 8
    return calculateSalesFigures(orders.filter(isMeant)).amount
  }

  api.get('/mall/businessObjectivesDashboard/monthData', ({ query: { shopId = '' } }) =>
    filterAndSort(objectives.rows, { shopId, ascs: 'objective_type' }).map((one) => ({
      ...one,
      achievedValue: calculateAchievedValue(one),
    })),
  )
  api.put<Objective[]>('/mall/businessObjectivesDashboard/setTarget', ({ body }) => {
    for (const one of body) {
      const set = { ...one, targetValue: Number(one.targetValue) }
      const old = findObjective(one.shopId, one.objectiveType)
      if (old) objectives.change({ ...set, id: old.id })
      else objectives.add(set)
    }
  })
  api.get('/mall/businessObjectivesDashboard/statisticsChart', ({ query }) => {
    const objective = findObjective(query.shopId, query.type)
    return [5, 4, 3, 2, 1, 0].map((count) => {
      const statMonth = periodBefore(thisMonth(), count)
      return {
        statMonth,
        targetValue: objective?.targetValue ?? 0,
        achievedValue: objective ? calculateAchievedValue(objective, statMonth) : 0,
      }
    })
  })

  const targetId = sampleIdGenerator('shopusertarget')
  const staffTargets = createTable<StaffTarget>(
    users.rows.flatMap(({ id: userId, shopIds }) =>
      shopIds.map((shopId) => ({
        id: targetId(),
        userId,
        shopId,
        payOrderAmount: 60000,
        payCardAmount: 50000,
      })),
    ),
  )
  const staffTargetOf = (userId: string, shopId: string) =>
    staffTargets.rows.find((one) => one.userId === userId && one.shopId === shopId) ??
    // Missing targets are added by the platform instead of the user, because some users aren't allowed to add them.
    runAs(undefined, () => staffTargets.add({ userId, shopId, payOrderAmount: 0, payCardAmount: 0 }))

  /** Returns the current staff of a shop with their targets. An empty id means all shops. */
  const staffIn = (shopId = '') =>
    filterAndSort(
      users.rows
        .filter(isActiveShopStaff)
        .flatMap(({ id, nickName, shopIds, createTime: since }) =>
          shopIds.map((shop) => ({ ...staffTargetOf(id, shop), nickName, since })),
        ),
      { shopId },
    )

  /**
   * Calculates a person's results for each type of ranking.
   * 1: sales, 3: completed appointments, 13: card payments, 14: sales and card payments.
   * An order counts for the person who served the customer. If this person is unknown, the order counts for the clerk who billed
   * it. Sample card payments without an order are distributed among the staff.
   */
  function performance({ userId, shopId }: StaffTarget, time: string): Record<string, number> {
    const team = staffIn(shopId)
    const served = <R>(rows: (R & { servedBy?: string; billedBy?: string; createTime: string })[]) =>
      rows.filter(({ servedBy, billedBy, createTime }, index) => {
        const then = team.filter(({ since }) => since <= createTime)
        return userId === (servedBy || (billedBy ?? then[index % then.length]?.userId))
      })
    const { amount } = calculateSalesFigures(served(ordersIn(shopId, [time, time])))
    // Shops accept cards of other shops. A card payment counts for the shop that served the customer, not for the shop that sold
    // the card.
    const used = totalSpent(
      served(usesIn('', [time, time]).filter(({ card, order }) => (order ?? card).shopId === shopId)),
    )
    return {
      1: amount,
      3: appointments.rows.filter(
        ({ shop_id, status, write_off_user_id, write_off_time = '' }) =>
          shop_id === shopId &&
          status === 4 &&
          write_off_user_id === userId &&
          write_off_time.startsWith(time),
      ).length,
      13: used,
      14: roundMoney(amount + used),
    }
  }

  api.get('/mall/shopUserTarget/shop/user/:shopId', ({ params }) => staffIn(params.shopId))
  api.post<object[]>('/mall/shopUserTarget', ({ body }) => void body.map(staffTargets.change))
  api.get('/mall/shopUserTarget/shop/indexTarget/:shopId', ({ user, params: { shopId } }) => {
    const objective = findObjective(shopId, '1')
    const member = staffIn(shopId).find((one) => one.userId === user.id)
    return {
      shopCompletionRate: objective?.targetValue
        ? calculateAchievedValue(objective) / objective.targetValue
        : 0,
      userCompletionRate: member?.payOrderAmount
        ? performance(member, thisMonth())[1]! / member.payOrderAmount
        : 0,
    }
  })
  api.get('/mall/shopUserPerformanceStat/page', ({ query: { current = '', size = '', ...query } }) => {
    const time = query.filterDataType ? today() : thisMonth()
    // A person who works in several of the shops appears in the ranking once.
    const rows = groupRows(staffIn(query.shopId), (member) => member.userId).map(([, places]) => ({
      nickName: places[0]!.nickName,
      value: sumAmounts(places, (member) => performance(member, time)[query.type ?? 1]!),
    }))
    return paginate(rows, { current, size, descs: 'value' })
  })
}
