/*
 * Connects the orders table to the path `/mall/orderinfo` through `resource`.
 */
import type { Area } from '../app.ts'
import { resource } from '../frame/endpoints.ts'

export const orders: Area = (api, { orders }) => {
  resource(api, '/mall/orderinfo', orders)
}
