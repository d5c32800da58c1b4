export { appointments } from './appointments.ts'
