export { care } from './care.ts'
export { diary } from './diary.ts'
export { files } from './files.ts'
export { reports } from './reports.ts'
