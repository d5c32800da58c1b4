import { reactive, watch } from 'vue'
import { is } from '@/common/codes'
import { randomLenNum } from '@/common/texts'
import { isPaymentPending, saleOrderNumber, nextSaleStage } from './records/sale'
import type { SaleEvent, Sale, CounterTab } from './records/sale'
import { createSalesStorage, storedUnfinishedSales } from './records/storedSales'
import { cancelUnpaidOrderOfSale } from './saleOrder'

const buyerIdOf = ({ request }: Pick<Sale, 'request'>) => (JSON.parse(request!) as { userId?: string }).userId

/** Manages the counter's sales: the current one in each tab, and earlier ones that may still be paid. */
export function useUnfinishedSales() {
  const all = reactive<Sale[]>(storedUnfinishedSales())
  const storeSales = createSalesStorage()
  watch(all, () => storeSales(all), { immediate: true })

  const removeSale = (sale: Sale) => void all.splice(all.indexOf(sale), 1)
  const findSale = (tab: CounterTab) => all.find((sale) => sale.tab === tab && !sale.isLeft)
  /**
   * Keys of the sales that this page has shown or started. Other pages of the counter may have stored further sales, whose goods
   * aren't in this page's cart.
   */
  const ownSales = new Set((['goods', 'cards', 'cash'] as const).map((tab) => findSale(tab)?.key))
  const currentSale = (tab: CounterTab) =>
    all.find((sale) => sale.tab === tab && !sale.isLeft && ownSales.has(sale.key))

  /** Prepares a tab for the next customer. The previous sale is only kept if its payment is pending. */
  function startNextCustomer(tab: CounterTab) {
    const sale = currentSale(tab)
    if (sale && isPaymentPending(sale)) Object.assign(sale, { isLeft: true, held: undefined })
    else if (sale) removeSale(sale)
  }

  /**
   * Last unpaid sale of each counter tab, if the user has replaced it by changing the entered data. If the same customer orders
   * again, the old order is cancelled.
   */
  const replaced: Partial<Record<CounterTab, Sale>> = {}

  function replace(tab: CounterTab) {
    replaced[tab] = currentSale(tab) ?? replaced[tab]
    startNextCustomer(tab)
  }

  /** Starts a new sale when the user changes the entered data in a tab, because the placed order no longer matches the data. */
  const watchInput = (tab: CounterTab, content: () => string) =>
    void watch(content, () => replace(tab), { flush: 'sync' })

  function addSale(tab: CounterTab, fields: Pick<Sale, 'request' | 'order' | 'held'>) {
    replace(tab)
    const before = replaced[tab]
    delete replaced[tab]
    // If the same customer orders again, the previous unpaid order was a mistake and is cancelled. Orders of other customers are
    // kept, because they may still pay on their own phones.
    if (before && !isPaymentPending(before) && buyerIdOf(before) === buyerIdOf(fields))
      void cancelUnpaidOrderOfSale(before)
    const key = randomLenNum(8, true)
    ownSales.add(key)
    all.push({ key, tab, stage: 'ordered', time: Date.now(), ...fields })
  }

  const applyEvent = (sale: Sale, event: SaleEvent) => void (sale.stage = nextSaleStage(sale.stage, event))

  function endSale(sale: Sale, event: 'pay' | 'giveUp') {
    applyEvent(sale, event)
    sale.isScanned = false
    removeSale(sale)
  }

  return {
    all: all as readonly Sale[],
    findByOrderNo: (outTradeNo: string) => all.find((sale) => is(saleOrderNumber(sale), outTradeNo)),
    currentSale,
    startNextCustomer,
    watchInput,
    addSale,
    applyEvent,
    endSale,
  }
}

export type UnfinishedSales = ReturnType<typeof useUnfinishedSales>
