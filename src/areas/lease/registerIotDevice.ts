import type { ReplyEnvelope } from '@/api/reply'
import { addDevices } from './api/iotDevices'

/** Adds a device of the product with the id 58 to the IoT service. */
export const registerIotDevice = (deviceId: string, name: string): Promise<ReplyEnvelope<unknown>> =>
  addDevices({ deviceId, name, productId: 58 })
