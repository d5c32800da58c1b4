export { banks } from './banks.ts'
export { points } from './points.ts'
export { shops } from './shops.ts'
