export { leaseGoods } from './leaseGoods.ts'
export { leaseCustomer } from './leaseCustomer.ts'
export { leaseOrders } from './leaseOrders.ts'
