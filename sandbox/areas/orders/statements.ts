import type { Part } from '../../app.ts'
import { groups } from '../../frame/figures.ts'
import { paged, table } from '../../frame/rows.ts'
import { idsOf, yuan } from '../../frame/values.ts'
import type { Order } from './order.ts'

const PAID = '4'

/** Each week's finished orders of a shop: the newest are still under review, the oldest have been paid. */
function sampleStatements(orders: Order[]) {
  const id = idsOf('orderstatement')
  const finished = orders.filter(({ status }) => status === 3)
  return groups(finished, ({ shopId }) => shopId).flatMap(([shopId, ofShop]) => {
    const sorted = [...ofShop].sort((a, b) => (a.createTime < b.createTime ? 1 : -1))
    return Array.from({ length: Math.ceil(sorted.length / 8) }, (_, week) => {
      const orders = sorted.slice(8 * week, 8 * week + 8)
      const { createTime } = orders[0]!
      return {
        id: id(),
        shopId,
        name: `${createTime.slice(0, 10)} 结算单`,
        applyStatus: String(Math.min(week, Number(PAID))),
        orderNum: orders.length,
        totalAmount: yuan(orders.reduce((sum, order) => sum + order.settlementAmount, 0)),
        createTime,
        orders: orders.map(({ listOrderItem, ...order }) => ({
          ...order,
          goods: listOrderItem.map(({ spuName }) => ({ goodsName: spuName })),
        })),
        invoice: undefined as unknown,
      }
    })
  })
}

export const statements: Part = (api, { orders }) => {
  const statements = table(sampleStatements(orders.rows))
  const pageOf = (isOver: boolean) => (call: { shopId: string; query: Record<string, string> }) => {
    const found = statements.rows
      .filter(({ shopId, applyStatus }) => shopId === call.shopId && (applyStatus === PAID) === isOver)
      .map((statement) => ({ ...statement, orders: undefined }))
    return paged(found, { ...call.query, descs: 'create_time' })
  }
  api.get('/mall/orderStatement/list/page', pageOf(false))
  api.get('/mall/orderStatement/finishList/page', pageOf(true))
  api.post('/mall/orderStatement/detail/:id', ({ params }) => {
    const { totalAmount: totalOrderAmount, orderNum, orders } = statements.get(params.id)
    return { totalOrderAmount, orderNum, orders }
  })
  api.post<{ orderStatementId: string; isConfirm: boolean; invoice: unknown }>(
    '/mall/orderStatement/confirm',
    ({ body: { orderStatementId, isConfirm, invoice } }) => {
      const next = isConfirm ? { applyStatus: '3', invoice } : {}
      statements.step(orderStatementId, { applyStatus: '2' }, next, '该账单不在待对账状态')
    },
  )
}
