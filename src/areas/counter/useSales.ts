import { reactive, watch } from 'vue'
import { is } from '@/common/codes'
import { randomLenNum } from '@/common/texts'
import { createSalesKeeper, keptSales } from './records/keptSales'
import { mayBePaid, numberOf, stageAfter } from './records/sale'
import type { Event, Sale, Tab } from './records/sale'
import { withdraw } from './storedOrder'

const buyerIn = ({ request }: Pick<Sale, 'request'>) => (JSON.parse(request!) as { userId?: string }).userId

/** The counter's sales: in each tab that of the customer who is served, and earlier ones whose money may still come. */
export function useSales() {
  const all = reactive<Sale[]>(keptSales())
  const keep = createSalesKeeper()
  watch(all, () => keep(all), { immediate: true })

  const drop = (sale: Sale) => void all.splice(all.indexOf(sale), 1)
  const currentSale = (tab: Tab) => all.find((sale) => sale.tab === tab && !sale.isLeft)

  /** A tab goes on to the next customer. */
  function startNextCustomer(tab: Tab) {
    const sale = currentSale(tab)
    if (sale && mayBePaid(sale)) Object.assign(sale, { isLeft: true, held: undefined })
    else if (sale) drop(sale)
  }

  /** In each tab the last sale that gave way to what was chosen and typed next. */
  const replaced: Partial<Record<Tab, Sale>> = {}

  function replace(tab: Tab) {
    replaced[tab] = currentSale(tab) ?? replaced[tab]
    startNextCustomer(tab)
  }

  /** Follows what is chosen and typed in a tab: with the first change after an order the next customer is served. */
  const watchInput = (tab: Tab, content: () => string) =>
    void watch(content, () => replace(tab), { flush: 'sync' })

  function addSale(tab: Tab, fields: Pick<Sale, 'request' | 'order' | 'held'>) {
    replace(tab)
    const before = replaced[tab]
    delete replaced[tab]
    // It was a slip if the same customer buys something else instead. Anybody else may still pay on his own phone.
    if (before && !mayBePaid(before) && buyerIn(before) === buyerIn(fields)) void withdraw(before)
    all.push({ key: randomLenNum(8, true), tab, stage: 'ordered', time: Date.now(), ...fields })
  }

  const applyEvent = (sale: Sale, event: Event) => void (sale.stage = stageAfter(sale.stage, event))

  function endSale(sale: Sale, event: 'pay' | 'giveUp') {
    applyEvent(sale, event)
    sale.isScanned = false
    drop(sale)
  }

  return {
    all: all as readonly Sale[],
    findByOrderNo: (outTradeNo: string) => all.find((sale) => is(numberOf(sale), outTradeNo)),
    currentSale,
    startNextCustomer,
    watchInput,
    addSale,
    applyEvent,
    endSale,
  }
}

export type Sales = ReturnType<typeof useSales>
