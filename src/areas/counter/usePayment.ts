import { computed, shallowRef } from 'vue'
import { ifRefused, isRefusal, Refused, unwrap } from '@/api/reply'
import { isCancelled } from '@/areas/orders/records/orderInfo'
import { withCents } from '@/common/amounts'
import { is } from '@/common/codes'
import { tryQuietly, sendAndVerify } from '@/components/requests/lostAnswers'
import { toast, toastLater } from '@/platform/dialogs'
import { Failure, told } from '@/platform/failure'
import { backSoon, open, useShown } from '@/platform/router'
import { globalData } from '@/store/globalData'
import { commonPayOrder, doQuery } from './api/payment'
import type { Counter } from './counter'
import { paid } from './payments'
import { isAwaited } from './records/keptSales'
import { amountOf, goesOn, isEarlier, mayBePaid, numberOf, recordKindOf } from './records/sale'
import type { Bill, Sale, Tab } from './records/sale'
import { storedOrder } from './storedOrder'
import { usePoll } from './usePoll'
import type { Sales } from './useSales'

/** Milliseconds between two questions whether the customers have paid. */
const PAUSE = 2500

const isScanned = (tradeType: string) => is(tradeType, 'B_C')
const isShownCode = (tradeType: string) => is(tradeType, 'W_C_B', 'A_C_B', 'THIRD_PARTY')

/**
 * The way from an order to its money. Nothing is charged twice: an order that was asked for before is first looked up, and
 * whoever tries again has the same order. `resetTab` empties a tab whose customer has paid.
 */
export function usePayment(sales: Sales, shownTab: () => Tab, resetTab: (tab: Tab) => void) {
  const shown = useShown()
  usePoll(PAUSE, () => sales.all.filter(isAwaited).map(numberOf), paid.emit)

  paid.on((outTradeNo) => {
    const sale = sales.findByOrderNo(outTradeNo)
    // Counters can lie on one another.
    if (!sale) return
    const isOver = isEarlier(sale, shownTab())
    sales.endSale(sale, 'pay')
    if (!sale.isLeft) resetTab(sale.tab)
    if (!shown.value) return
    if (isOver) return toastLater(`上一单支付成功 ￥${withCents(amountOf(sale))}`)
    // In the middle it would lie over the amount on the next page.
    toast('支付成功', { place: 'top' })
    const totalPrice = amountOf(sale)
    void backSoon(500, () =>
      open('adminPackage/pages/checkstand/paySuccess', { totalPrice }, recordKindOf(sale)),
    )
  })

  /** The last sale whose customer's code is scanned. */
  const scanned = shallowRef(sales.all.find((sale) => sale.isScanned))
  const showScanCode = computed({
    get: () => Boolean(scanned.value?.isScanned),
    set: (isOpen) => void (scanned.value!.isScanned = isOpen),
  })

  /** Some back ends refuse to look up what is unpaid. */
  const isPaid = async (sale: Sale) => (await unwrap(doQuery(numberOf(sale))).catch(ifRefused)) === true

  /** Where nobody was asked for money yet, there may be nothing to look up. */
  const hasPaidUnasked = async (sale: Sale) =>
    (await tryQuietly(() => doQuery(numberOf(sale))))?.data === true

  async function hasPaid(sale: Sale): Promise<boolean> {
    if (!(await (mayBePaid(sale) ? isPaid(sale) : hasPaidUnasked(sale)))) return false
    paid.emit(numberOf(sale))
    return true
  }

  async function hasEnded(sale: Sale): Promise<boolean> {
    const [isPaid, order] = await Promise.all([hasPaidUnasked(sale), storedOrder(sale)])
    if (isPaid) paid.emit(numberOf(sale))
    else if (order && isCancelled(order)) {
      sales.endSale(sale, 'giveUp')
      toast('订单已取消，请重新下单')
    } else return false
    return true
  }

  async function ask(sale: Sale, authCode?: string) {
    if (mayBePaid(sale) && (await hasPaid(sale))) return
    const { payData } = sale.bill!
    const { amount, outTradeNo, tradeType } = payData
    sales.applyEvent(sale, 'ask')
    const send = async () => ({
      codes: await unwrap(commonPayOrder(authCode ? { ...payData, authCode } : payData)),
    })
    let answer: Awaited<ReturnType<typeof send>> | undefined
    try {
      answer = await sendAndVerify(send, () => isPaid(sale))
    } catch (failure) {
      sales.applyEvent(sale, isRefusal(failure) ? 'refuse' : 'lose')
      if (isRefusal(failure) && (await hasEnded(sale))) return
      if (!(failure instanceof Failure && failure.isLost)) throw failure
      // It is asked about from now on: a dialog would lie over the good news.
      toast('没有收到答复，正在核对是否已收款。再点一次也不会重复收款')
      throw told(failure)
    }
    if (!answer || !(isScanned(tradeType) || isShownCode(tradeType))) return paid.emit(outTradeNo)
    sales.applyEvent(sale, 'answer')
    if (isScanned(tradeType)) return
    globalData.payCode = answer.codes?.codeUrl || answer.codes?.pageUrl || ''
    open('adminPackage/pages/checkstand/codePay', { totalPrice: amount, outTradeNo })
  }

  async function paySubmit(bill: Bill) {
    const sale = sales.currentSale(shownTab())
    // The customer has paid in another way since the tap.
    if (!sale) return
    // The tab may go on with its record.
    Object.assign(sale, { bill: { ...bill, payData: { ...bill.payData } }, time: Date.now() })
    if (!isScanned(bill.payData.tradeType)) return ask(sale)
    scanned.value = sale
    showScanCode.value = true
  }

  const placeOrReuseOrder: Counter['placeOrReuseOrder'] = async <Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
    held?: unknown,
  ) => {
    const tab = shownTab()
    const text = JSON.stringify(request)
    const sale = sales.currentSale(tab)
    if (sale && goesOn(sale, text)) return sale.order as Order
    const order = await place(request)
    // Without a number there is nothing to pay.
    if (!order) throw new Refused('')
    sales.addSale(tab, { request: text, order, held })
    return order
  }

  return {
    scanned,
    showScanCode,
    submit: (authCode: string) => ask(scanned.value!, authCode),
    paySubmit,
    placeOrReuseOrder,
    hasPaid,
    hasEnded,
  }
}
