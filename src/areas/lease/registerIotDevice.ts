import type { ReplyEnvelope } from '@/api/reply'
import { addDevices } from './api/iotDevices'

/** Adds a device to the IoT service. All devices that shops add belong to one product there. */
export const registerIotDevice = (deviceId: string, name: string): Promise<ReplyEnvelope<unknown>> =>
  addDevices({ deviceId, name, productId: 58 })
