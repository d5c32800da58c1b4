/*
 * Completes a pickup from a scanned order code: statuses 3 and 4 are refused as already picked up,
 * otherwise status 4 is requested.
 */
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Query } from '../../frame/rows.ts'

/** The codes that are scanned on a workbench. */
export const workbench: Part = (api, { orders }) => {
  api.script<Query>('Trade.order_cancelSelfPickup', ({ fields: { id } }) => {
    if ([3, 4].includes(orders.get(id).status)) refuse('该订单已提货')
    orders.step(id, { deliveryWay: 2, isPay: '1' }, { status: 4 }, '该订单不能提货')
  })
}
