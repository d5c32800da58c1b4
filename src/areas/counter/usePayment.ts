import { shallowRef, watch } from 'vue'
import { isRefusal, Refused, taken } from '@/api/reply'
import { is } from '@/common/codes'
import { toast } from '@/platform/dialogs'
import { open, redirect, useShown } from '@/platform/router'
import { globalData } from '@/store/globalData'
import { commonPayOrder, doQuery } from './api/payment'
import type { Counter, HandedSale } from './counter'
import { forget, paid, remember, remembered } from './payments'
import { usePoll } from './usePoll'

/** Milliseconds between two questions whether the customer has paid. */
const PAUSE = 2500

const isScanned = (tradeType: string) => is(tradeType, 'B_C')
const isShownCode = (tradeType: string) => is(tradeType, 'W_C_B', 'A_C_B', 'THIRD_PARTY')

/**
 * The way from an order to its money. Nothing is charged twice: an order that was asked for before is first looked up, and
 * whoever tries again has the same order. `startAnew` clears what has been sold, and tells whether the next sale has begun.
 */
export function usePayment(startAnew: (sold: HandedSale) => boolean) {
  /** The last one that a tab has handed over, until it is paid. */
  const sale = shallowRef(remembered())
  const showScanCode = shallowRef(Boolean(sale.value && isScanned(sale.value.payData.tradeType)))
  let placed: { request: string; order: unknown } | undefined
  /** Whether the back end won't have the order paid: it may have closed it. */
  let isRefused = false

  const shown = useShown()
  /** `underWay` is the order that the customer may be paying. */
  const { asked: underWay, start: follow, stop } = usePoll(PAUSE, paid.emit)
  if (sale.value) follow(sale.value.payData.outTradeNo)
  // Whoever no longer waits is not to find the question again.
  watch(showScanCode, (isOpen) => isOpen || forget())

  paid.on((outTradeNo) => {
    const sold = sale.value?.payData.outTradeNo === outTradeNo ? sale.value : undefined
    const wasUnderWay = underWay.value === outTradeNo
    // Counters can lie on one another.
    if (!sold && !wasUnderWay) return
    if (wasUnderWay) stop()
    if (sold) {
      sale.value = placed = undefined
      showScanCode.value = false
    }
    const hasNext = !sold || startAnew(sold)
    if (!shown.value) return
    toast(hasNext ? '上一单支付成功' : '支付成功')
    if (!hasNext) setTimeout(() => shown.value && redirect('adminPackage/pages/checkstand/paySuccess'), 500)
  })

  async function submit(authCode?: string) {
    const asked = sale.value!
    const { amount, outTradeNo, tradeType } = asked.payData
    if (underWay.value === outTradeNo && (await taken(doQuery(outTradeNo)))) return paid.emit(outTradeNo)
    remember(asked)
    let codes: Awaited<ReturnType<typeof commonPayOrder>>['data'] = null
    try {
      codes = await taken(commonPayOrder(authCode ? { ...asked.payData, authCode } : asked.payData))
    } catch (failure) {
      // An earlier attempt may still be under way.
      isRefused = isRefusal(failure) && underWay.value !== outTradeNo
      if (isRefused) forget()
      else follow(outTradeNo)
      throw failure
    }
    isRefused = false
    if (!isScanned(tradeType) && !isShownCode(tradeType)) return paid.emit(outTradeNo)
    follow(outTradeNo)
    if (isScanned(tradeType)) return
    globalData.payCode = codes?.codeUrl || codes?.pageUrl || ''
    open('adminPackage/pages/checkstand/codePay', { totalPrice: amount, outTradeNo })
  }

  async function paySubmit(next: HandedSale) {
    // The tab may go on with its record.
    sale.value = { ...next, payData: { ...next.payData } }
    if (isScanned(next.payData.tradeType)) showScanCode.value = true
    else await submit()
  }

  const orderFor: Counter['orderFor'] = async <Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
  ) => {
    const text = JSON.stringify(request)
    if (placed?.request === text && !isRefused) return placed.order as Order
    const order = await place(request)
    // Without a number there is nothing to pay.
    if (!order) throw new Refused('')
    placed = { request: text, order }
    isRefused = false
    return order
  }

  return { sale, showScanCode, underWay, submit, paySubmit, orderFor }
}
