import { inject, provide } from 'vue'
import type { InjectionKey } from 'vue'
import type { Choices } from '@/components/requests/useChoices'
import type { PayType } from './api/payment'
import type { Bill, Sale, CounterTab } from './records/sale'
import type { GoodsOnSale } from './useGoodsOnSale'

/** Functions that the counter page provides to its tabs, e.g. for placing and paying orders. */
export interface CheckoutCounter {
  readonly goods: GoodsOnSale
  readonly payTypeList: Choices<PayType>
  /** Payment methods for customers without membership. They can't pay with a stored-value card. */
  readonly walkInPayTypes: Choices<PayType>
  /** Returns the id of the placeholder customer for non-members, or an empty text if the shop doesn't have one. */
  defaultUser(): Promise<string>
  /** Starts a new sale when the user changes the entered data in a tab, because the placed order no longer matches the data. */
  watchInput(tab: CounterTab, content: () => string): void
  /** Returns the current sale of a tab, or undefined if no order has been placed yet. */
  currentSale(tab: CounterTab): Sale | undefined
  /**
   * Places an order. If the same order was already placed and isn't paid yet, returns the existing order, so that the customer
   * isn't charged twice.
   */
  placeOrReuseOrder<Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
    held?: unknown,
  ): Promise<Order>
  /** Starts a payment. Resolves when the payment is in progress, and rejects with the reason if it is refused. */
  paySubmit(bill: Bill): Promise<void>
  /** Returns whether the customer has already paid, at the counter or in the online shop. If so, also ends the sale. */
  hasPaid(sale: Sale): Promise<boolean>
  /**
   * Returns whether a member has already paid an order in the shown tab, e.g. if the response was lost. If so, also tells the user.
   * Check this before another order is placed, so that the member doesn't pay twice.
   */
  hasMemberPaid(userId: string): Promise<boolean>
  /** Returns whether the order has already been paid or cancelled, and tells the user. */
  hasEnded(sale: Sale): Promise<boolean>
  cancelSale(sale: Sale): void
  /** Clears a tab for the next customer. The previous customer can still pay. */
  startNextCustomer(tab: CounterTab): void
}

const key: InjectionKey<CheckoutCounter> = Symbol('counter')

export const provideCheckoutCounter = (counter: CheckoutCounter) => provide(key, counter)

export const injectCheckoutCounter = (): CheckoutCounter => inject(key)!
