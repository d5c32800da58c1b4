/**
 * Identifies an order and its user, with the payment price.
 */
export interface OrderInfo {
  id: string
  userId: string
  paymentPrice: number
}
