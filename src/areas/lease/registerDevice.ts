import { taken } from '@/api/reply'
import { addDevices } from '@/areas/charging/api/devices'

/** Whatever shops add themselves is of one product of the IoT service. */
export const registerDevice = (deviceId: string, name: string) =>
  taken(addDevices({ deviceId, name, productId: 58 }), '添加失败')
