export { applicationReviewEndpoints } from './office.ts'
export { shopApplicationEndpoints } from './shopApplications.ts'
export { technicianApplicationEndpoints } from './technicians.ts'
