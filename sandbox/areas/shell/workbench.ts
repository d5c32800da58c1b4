import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Query } from '../../frame/rows.ts'

/** The cloud printers that can be bound, each with the key in its code. */
const printerKeys: Record<string, string> = { '4004726315': 'k7m2x9', '4004726316': 'p3w8d5' }

/** The codes that are scanned on a workbench. */
export const workbench: Part = (api, { orders, shops }) => {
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
