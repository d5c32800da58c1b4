import { restRequest } from '@/api/clients/rest'
import { config } from '@/config'

/** Opens the chat of an order, in which its customer meets the shop. Its id is that of the order. */
export const createIMGroup = (data: { userId: string; orderId: string }) =>
  restRequest({ url: config.endpoints.orderChat, method: 'POST', data, quiet: true })
