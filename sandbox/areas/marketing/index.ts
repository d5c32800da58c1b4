export { activities } from './activities.ts'
export { coupons } from './coupons.ts'
