import { reactive, watch } from 'vue'
import { is } from '@/common/codes'
import { keepSales, keptSales } from './records/keptSales'
import { mayBePaid, numberOf, stageAfter } from './records/sale'
import type { Event, Sale, Tab } from './records/sale'

/** The counter's sales: in each tab that of the customer who is served, and earlier ones whose money may still come. */
export function useSales() {
  const all = reactive<Sale[]>(keptSales())
  watch(all, keepSales)

  const drop = (sale: Sale) => void all.splice(all.indexOf(sale), 1)
  const servedAt = (tab: Tab) => all.find((sale) => sale.tab === tab && !sale.isLeft)

  /** A tab goes on to the next customer. */
  function leave(tab: Tab) {
    const sale = servedAt(tab)
    if (sale && mayBePaid(sale)) Object.assign(sale, { isLeft: true, held: undefined })
    else if (sale) drop(sale)
  }

  function begin(tab: Tab): Sale {
    leave(tab)
    all.push({ tab, stage: 'begun', time: Date.now() })
    return all.at(-1)!
  }

  /** Follows what is chosen and typed in a tab: the first change after an order begins the next sale. */
  function follow(tab: Tab, content: () => string) {
    const change = (now: string) => {
      if (!now) leave(tab)
      else if (servedAt(tab)?.stage !== 'begun') begin(tab)
    }
    watch(content, change, { flush: 'sync' })
  }

  const move = (sale: Sale, event: Event) => void (sale.stage = stageAfter(sale.stage, event))

  function order(tab: Tab, fields: Pick<Sale, 'request' | 'order' | 'held'>) {
    const now = servedAt(tab)
    const sale = now?.stage === 'begun' ? now : begin(tab)
    move(sale, 'order')
    Object.assign(sale, fields)
  }

  function pay(sale: Sale) {
    move(sale, 'pay')
    drop(sale)
  }

  /** What lies in the tab can be changed, and ordered once more. */
  function giveUp(sale: Sale) {
    move(sale, 'giveUp')
    begin(sale.tab)
  }

  return {
    all: all as readonly Sale[],
    paidUnder: (outTradeNo: string) => all.find((sale) => is(numberOf(sale), outTradeNo)),
    servedAt,
    leave,
    follow,
    order,
    move,
    pay,
    giveUp,
  }
}

export type Sales = ReturnType<typeof useSales>
