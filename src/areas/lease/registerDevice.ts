import { addDevices } from './api/iotDevices'

/** Whatever shops add themselves is of one product of the IoT service. */
export const registerDevice = (deviceId: string, name: string) =>
  addDevices({ deviceId, name, productId: 58 })
