import { reactive, watch } from 'vue'
import { is } from '@/common/codes'
import { randomLenNum } from '@/common/texts'
import { createSalesKeeper, keptSales } from './records/keptSales'
import { mayBePaid, numberOf, stageAfter } from './records/sale'
import type { Event, Sale, Tab } from './records/sale'
import { withdraw } from './storedOrder'

/** The counter's sales: in each tab that of the customer who is served, and earlier ones whose money may still come. */
export function useSales() {
  const all = reactive<Sale[]>(keptSales())
  const keep = createSalesKeeper()
  watch(all, () => keep(all), { immediate: true })

  const drop = (sale: Sale) => void all.splice(all.indexOf(sale), 1)
  const servedAt = (tab: Tab) => all.find((sale) => sale.tab === tab && !sale.isLeft)

  /** A tab goes on to the next customer. */
  function leave(tab: Tab) {
    const sale = servedAt(tab)
    if (sale && mayBePaid(sale)) Object.assign(sale, { isLeft: true, held: undefined })
    else if (sale) drop(sale)
  }

  /** Something else is sold than was ordered: nobody is to pay for that, unless he may be doing so. */
  function replace(tab: Tab) {
    const sale = servedAt(tab)
    leave(tab)
    if (sale && !mayBePaid(sale)) void withdraw(sale)
  }

  /** Follows what is chosen and typed in a tab: with the first change after an order the next customer is served. */
  const follow = (tab: Tab, content: () => string) =>
    void watch(content, () => replace(tab), { flush: 'sync' })

  function order(tab: Tab, fields: Pick<Sale, 'request' | 'order' | 'held'>) {
    replace(tab)
    all.push({ key: randomLenNum(8, true), tab, stage: 'ordered', time: Date.now(), ...fields })
  }

  const move = (sale: Sale, event: Event) => void (sale.stage = stageAfter(sale.stage, event))

  function end(sale: Sale, event: 'pay' | 'giveUp') {
    move(sale, event)
    sale.isScanned = false
    drop(sale)
  }

  return {
    all: all as readonly Sale[],
    paidUnder: (outTradeNo: string) => all.find((sale) => is(numberOf(sale), outTradeNo)),
    servedAt,
    leave,
    follow,
    order,
    move,
    end,
  }
}

export type Sales = ReturnType<typeof useSales>
