export { leaseGoods } from './leaseGoods.ts'
