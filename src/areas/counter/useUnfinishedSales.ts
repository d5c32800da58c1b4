import { reactive, watch } from 'vue'
import { is } from '@/common/codes'
import { randomLenNum } from '@/common/texts'
import { isPaymentPending, saleOrderNumber, nextSaleStage } from './records/sale'
import type { SaleEvent, Sale, CounterTab } from './records/sale'
import { createSalesStorage, storedUnfinishedSales } from './records/storedSales'
import { cancelUnpaidOrderOfSale } from './saleOrder'

const buyerIdOf = ({ request }: Pick<Sale, 'request'>) => (JSON.parse(request!) as { userId?: string }).userId

/** The counter's sales: in each tab that of the customer who is served, and earlier ones whose money may still come. */
export function useUnfinishedSales() {
  const all = reactive<Sale[]>(storedUnfinishedSales())
  const storeSales = createSalesStorage()
  watch(all, () => storeSales(all), { immediate: true })

  const removeSale = (sale: Sale) => void all.splice(all.indexOf(sale), 1)
  const currentSale = (tab: CounterTab) => all.find((sale) => sale.tab === tab && !sale.isLeft)

  /** A tab goes on to the next customer. */
  function startNextCustomer(tab: CounterTab) {
    const sale = currentSale(tab)
    if (sale && isPaymentPending(sale)) Object.assign(sale, { isLeft: true, held: undefined })
    else if (sale) removeSale(sale)
  }

  /** In each tab the last sale that gave way to what was chosen and typed next. */
  const replaced: Partial<Record<CounterTab, Sale>> = {}

  function replace(tab: CounterTab) {
    replaced[tab] = currentSale(tab) ?? replaced[tab]
    startNextCustomer(tab)
  }

  /** Follows what is chosen and typed in a tab: with the first change after an order the next customer is served. */
  const watchInput = (tab: CounterTab, content: () => string) =>
    void watch(content, () => replace(tab), { flush: 'sync' })

  function addSale(tab: CounterTab, fields: Pick<Sale, 'request' | 'order' | 'held'>) {
    replace(tab)
    const before = replaced[tab]
    delete replaced[tab]
    // It was a slip if the same customer buys something else instead. Anybody else may still pay on his own phone.
    if (before && !isPaymentPending(before) && buyerIdOf(before) === buyerIdOf(fields))
      void cancelUnpaidOrderOfSale(before)
    all.push({ key: randomLenNum(8, true), tab, stage: 'ordered', time: Date.now(), ...fields })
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
