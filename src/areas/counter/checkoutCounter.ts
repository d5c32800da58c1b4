import { inject, provide } from 'vue'
import type { InjectionKey } from 'vue'
import type { Choices } from '@/components/requests/useChoices'
import type { PayType } from './api/payment'
import type { Bill, Sale, CounterTab } from './records/sale'
import type { GoodsOnSale } from './useGoodsOnSale'

/** What the counter page does for its tabs: it knows whose sale is whose, and it alone collects money. */
export interface CheckoutCounter {
  readonly goods: GoodsOnSale
  readonly payTypeList: Choices<PayType>
  /** Those for somebody without membership, who has no card to pay with. */
  readonly walkInPayTypes: Choices<PayType>
  /** The customer in whose name the shop sells to people that it doesn't know; empty if there is none. */
  defaultUser(): Promise<string>
  /** Hears what is chosen and typed in a tab: with the first change after an order the next customer is served. */
  watchInput(tab: CounterTab, content: () => string): void
  /** The sale of the customer who is served in a tab, once it is ordered. */
  currentSale(tab: CounterTab): Sale | undefined
  /**
   * The order for a request: the same once more while it is unpaid, so that whoever tries again after a lost answer does not
   * charge the customer twice. What is `held` comes back with the order when the counter is opened again.
   */
  placeOrReuseOrder<Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
    held?: unknown,
  ): Promise<Order>
  /** Goes on until the payment is under way, and fails with the reason when it is refused. */
  paySubmit(bill: Bill): Promise<void>
  /** Looks whether a customer has paid by now, here or in the mall. His sale is over then. */
  hasPaid(sale: Sale): Promise<boolean>
  /** After a refusal: whether the customer has paid by now, or somebody has cancelled the order. The user hears of both. */
  hasEnded(sale: Sale): Promise<boolean>
  /** The customer has changed his mind: his order is cancelled. */
  cancelSale(sale: Sale): void
  /** Empties a tab for the next customer. The one before may still pay. */
  startNextCustomer(tab: CounterTab): void
}

const key: InjectionKey<CheckoutCounter> = Symbol('counter')

export const provideCheckoutCounter = (counter: CheckoutCounter) => provide(key, counter)

export const injectCheckoutCounter = (): CheckoutCounter => inject(key)!
