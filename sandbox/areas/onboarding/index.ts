export { technicians } from './technicians.ts'
