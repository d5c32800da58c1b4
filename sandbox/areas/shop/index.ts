export { banks } from './banks.ts'
export { shops } from './shops.ts'
