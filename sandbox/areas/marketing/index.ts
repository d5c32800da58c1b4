export { activities } from './activities.ts'
export { claims } from './claims.ts'
export { coupons } from './coupons.ts'
export { wheels } from './wheels.ts'
