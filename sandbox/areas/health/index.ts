export { customerDemandAndServiceEndpoints } from './care.ts'
export { healthDiaryEndpoints } from './diary.ts'
export { healthFileEndpoints } from './files.ts'
export { healthReportEndpoints } from './reports.ts'
