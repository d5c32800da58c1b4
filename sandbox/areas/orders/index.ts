export { consultations } from './consultations.ts'
export { orders } from './orders.ts'
export { prints } from './prints.ts'
export { steps } from './steps.ts'
