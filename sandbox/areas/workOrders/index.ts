export { forms } from './forms.ts'
export { team } from './team.ts'
export { workOrders } from './workOrders.ts'
