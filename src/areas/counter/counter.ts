import { inject, provide } from 'vue'
import type { InjectionKey } from 'vue'
import type { Choices } from '@/components/useChoices'
import type { Buyer } from './api/buyers'
import type { PayData, PayType } from './api/payment'

/** What is paid for, as far as the question before a payment names it. */
export interface OrderInfo {
  id?: string
  orderId?: string
  userId?: string
  spus?: { spuName?: string | null }[] | null
  cardName?: string | null
}

export interface Sale {
  payData: PayData
  orderInfo: OrderInfo
  /** The member who buys; nobody for a walk-in customer. */
  currentUserInfo?: Buyer
}

/** A sale whose money is asked for. */
export interface HandedSale extends Sale {
  /** The place of the tab that sells. */
  tab: number
}

/** What the counter page does for its tabs: it alone collects money. */
export interface Counter {
  readonly payTypeList: Choices<PayType>
  /** Those for somebody without membership, who has no card to pay with. */
  readonly walkInPayTypes: Choices<PayType>
  /** The customer in whose name the shop sells to people that it doesn't know. */
  defaultUser(): Promise<string | undefined>
  /**
   * The order for a request: the same once more while it is unpaid, so that whoever tries again after a lost answer does not
   * charge the customer twice.
   */
  orderFor<Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
  ): Promise<Order>
  /** Goes on until the payment is under way, and fails with the reason when it is refused. */
  paySubmit(sale: Sale): Promise<void>
}

const key: InjectionKey<Counter> = Symbol('counter')

export const provideCounter = (counter: Counter) => provide(key, counter)

export const useCounter = (): Counter => inject(key)!
