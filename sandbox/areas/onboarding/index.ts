export { office } from './office.ts'
export { shopApplications } from './shopApplications.ts'
export { technicians } from './technicians.ts'
