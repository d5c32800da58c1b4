export { faultReportEndpoints } from './faultReports.ts'
export { iotDeviceEndpoints } from './iotDevices.ts'
export { siteBoardEndpoints } from './siteBoards.ts'
export { chargingSiteEndpoints } from './sites.ts'
