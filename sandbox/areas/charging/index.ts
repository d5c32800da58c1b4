export { faultReports } from './faultReports.ts'
export { iotDevices } from './iotDevices.ts'
export { siteBoards } from './siteBoards.ts'
export { sites } from './sites.ts'
