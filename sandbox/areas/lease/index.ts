export { leaseGoodsEndpoints } from './leaseGoods.ts'
export { leaseCustomerActions } from './leaseCustomerActions.ts'
export { leaseOrderEndpoints } from './leaseOrders.ts'
