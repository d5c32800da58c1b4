export { office } from './office.ts'
export { technicians } from './technicians.ts'
