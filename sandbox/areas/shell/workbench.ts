import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Query } from '../../frame/rows.ts'

/** The cloud printers that can be bound, each with the key in its code. */
const printerKeys: Record<string, string> = { '4004726315': 'k7m2x9', '4004726316': 'p3w8d5' }

/** These kinds of users open and close a shop. */
const keepers = ['1', '2', '4']

/** What is done to a shop from its workbench: it is opened and closed, and codes are scanned. */
export const workbench: Part = (api, { orders, shops }) => {
  const closed = new Set<string>()
  api.get('/tvxmall/foodshopset/getSetByShopIdAndType', ({ query: { ident, shopId } }) =>
    ident === 'base' ? { status: closed.has(shops.get(shopId).id) ? 0 : 1 } : null,
  )
  api.get('/mall/foodshopset/updateBusinessStatus', ({ user, query: { shopId, status } }) => {
    if (!keepers.includes(user.type)) refuse('没有开关店的权限')
    closed[status === '1' ? 'delete' : 'add'](shops.get(shopId).id)
  })

  const printers = new Map<string, string>()
  api.post<Query>('/mall/printer/addPrint', ({ body: { shopId, terminalNum = '', terminalKey } }) => {
    if (!terminalKey || printerKeys[terminalNum] !== terminalKey) refuse('打印机终端号或密钥错误')
    if (printers.has(terminalNum)) refuse('该打印机已绑定门店')
    printers.set(terminalNum, shops.get(shopId).id)
  })

  api.script<Query>('Trade.order_cancelSelfPickup', ({ fields: { id } }) => {
    if ([3, 4].includes(orders.get(id).status)) refuse('该订单已提货')
    orders.step(id, { deliveryWay: 2, isPay: '1' }, { status: 4 }, '该订单不能提货')
  })
}
