export { banks } from './banks.ts'
export { points } from './points.ts'
export { settings } from './settings.ts'
export { shops } from './shops.ts'
