import { request } from '@/api/layers'
import { config } from '@/config'

/** Opens the chat of an order, in which its customer meets the shop. Its id is that of the order. */
export const createIMGroup = (data: { userId: string; orderId: string }) =>
  request({ url: config.endpoints.orderChat, method: 'POST', data, quiet: true })
