export { forms } from './forms.ts'
export { workOrders } from './workOrders.ts'
