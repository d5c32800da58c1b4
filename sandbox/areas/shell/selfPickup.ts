import type { EndpointGroup } from '../../api.ts'
import type { Query } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'

/** Endpoint that completes a pickup order when its QR code is scanned on the workbench. */
export const selfPickupEndpoints: EndpointGroup = (api, { orders }) => {
  api.script<Query>('Trade.order_cancelSelfPickup', ({ fields: { id } }) => {
    if ([3, 4].includes(orders.get(id).status)) refuse('该订单已提货')
    orders.changeIf(id, { deliveryWay: 2, isPay: '1' }, { status: 4 }, '该订单不能提货')
  })
}
