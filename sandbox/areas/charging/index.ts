export { charging } from './charging.ts'
export { iotDevices } from './iotDevices.ts'
