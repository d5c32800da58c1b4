import type { ReplyEnvelope } from '@/api/reply'
import { addDevices } from './api/iotDevices'

/** Adds a device to the IoT service, where the devices of all shops belong to the same product (id 58). */
export const registerIotDevice = (deviceId: string, name: string): Promise<ReplyEnvelope<unknown>> =>
  addDevices({ deviceId, name, productId: 58 })
