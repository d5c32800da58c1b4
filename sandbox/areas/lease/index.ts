export { leaseGoodsEndpoints } from './leaseGoods.ts'
export { offerLeaseActionsOnCustomerPhone } from './offerLeaseActionsOnCustomerPhone.ts'
export { leaseOrderEndpoints } from './leaseOrders.ts'
