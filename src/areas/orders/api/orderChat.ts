import { restRequest } from '@/api/clients/rest'
import { config } from '@/config'

/** Creates the chat between the customer and the shop for an order. The chat gets the order's id. */
export const createIMGroup = (data: { userId: string; orderId: string }) =>
  restRequest({ url: config.endpoints.orderChat, method: 'POST', data, quiet: true })
