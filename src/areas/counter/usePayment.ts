import { computed, shallowRef } from 'vue'
import { ignoreRefusal, isRefusal, ReplyError, unwrap } from '@/api/reply'
import { isCancelled } from '@/areas/orders/records/orderInfo'
import { toTwoDecimals } from '@/common/amounts'
import { is } from '@/common/codes'
import { tryQuietly, sendAndVerify } from '@/components/requests/lostAnswers'
import { toast, toastAfterCurrent } from '@/platform/dialogs'
import { Failure, markAsShown } from '@/platform/failure'
import { backAfterDelay, open, useIsPageVisible } from '@/platform/router'
import { globalData } from '@/store/globalData'
import { commonPayOrder, doQuery } from './api/payment'
import type { CheckoutCounter } from './checkoutCounter'
import { orderPaid } from './orderPaid'
import {
  saleAmountToPay,
  isSameOrder,
  hasUserLeftSale,
  isPaymentPending,
  saleOrderNumber,
  billingRecordType,
} from './records/sale'
import type { Bill, Sale, CounterTab } from './records/sale'
import { needsPaymentCheck } from './records/storedSales'
import { findSaleOrder } from './saleOrder'
import { usePaymentPolling } from './usePaymentPolling'
import type { UnfinishedSales } from './useUnfinishedSales'

/** Milliseconds between two requests for the payment status. */
const POLL_INTERVAL = 2500

const isScannedByShop = (tradeType: string) => is(tradeType, 'B_C')
const isScannedByCustomer = (tradeType: string) => is(tradeType, 'W_C_B', 'A_C_B', 'THIRD_PARTY')

/**
 * Manages the payment of sales. Before another attempt, the payment status is checked, so that customers aren't charged twice.
 * `resetTab` clears a tab after the payment.
 */
export function usePayment(
  sales: UnfinishedSales,
  shownTab: () => CounterTab,
  resetTab: (tab: CounterTab) => void,
) {
  const shown = useIsPageVisible()
  usePaymentPolling(
    POLL_INTERVAL,
    () => sales.all.filter(needsPaymentCheck).map(saleOrderNumber),
    orderPaid.emit,
  )

  orderPaid.on((outTradeNo) => {
    const sale = sales.findByOrderNo(outTradeNo)
    // The counter can be open more than once, so the paid order may belong to another counter page.
    if (!sale) return
    const isOver = hasUserLeftSale(sale, shownTab())
    sales.endSale(sale, 'pay')
    if (!sale.isLeft) resetTab(sale.tab)
    if (!shown.value) return
    if (isOver) return toastAfterCurrent(`上一单支付成功 ￥${toTwoDecimals(saleAmountToPay(sale))}`)
    // The toast is at the top, because in the middle it would cover the amount on the next page.
    toast('支付成功', { place: 'top' })
    const totalPrice = saleAmountToPay(sale)
    void backAfterDelay(500, () =>
      open('adminPackage/pages/checkstand/paySuccess', { totalPrice }, billingRecordType(sale)),
    )
  })

  /** The latest sale that is paid by scanning the customer's payment code. */
  const scannedSale = shallowRef(sales.all.find((sale) => sale.isScanned))
  const showScanCode = computed({
    get: () => Boolean(scannedSale.value?.isScanned),
    set: (isOpen) => void (scannedSale.value!.isScanned = isOpen),
  })

  /** Returns whether a sale is paid. Some back ends refuse this request for unpaid orders, so a refusal means unpaid. */
  const isPaid = async (sale: Sale) =>
    (await unwrap(doQuery(saleOrderNumber(sale))).catch(ignoreRefusal)) === true

  /**
   * Returns whether a sale is already paid, e.g. in the online shop instead of at the counter. If the request fails, the sale
   * counts as unpaid.
   */
  const isPaidUnrequested = async (sale: Sale) =>
    (await tryQuietly(() => doQuery(saleOrderNumber(sale))))?.data === true

  async function hasPaid(sale: Sale): Promise<boolean> {
    if (!(await (isPaymentPending(sale) ? isPaid(sale) : isPaidUnrequested(sale)))) return false
    orderPaid.emit(saleOrderNumber(sale))
    return true
  }

  async function hasMemberPaid(userId: string): Promise<boolean> {
    const isPendingOfMember = (sale: Sale) =>
      sale.tab === shownTab() && isPaymentPending(sale) && sale.bill?.currentUserInfo?.id === userId
    for (const sale of sales.all.filter(isPendingOfMember)) if (await hasPaid(sale)) return true
    return false
  }

  async function hasEnded(sale: Sale): Promise<boolean> {
    const [isPaid, order] = await Promise.all([isPaidUnrequested(sale), findSaleOrder(sale)])
    if (isPaid) orderPaid.emit(saleOrderNumber(sale))
    else if (order && isCancelled(order)) {
      sales.endSale(sale, 'giveUp')
      toast('订单已取消，请重新下单')
    } else return false
    return true
  }

  async function requestPayment(sale: Sale, authCode?: string) {
    if (isPaymentPending(sale) && (await hasPaid(sale))) return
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
      if (!(failure instanceof Failure && failure.mayHaveSucceeded)) throw failure
      // The payment status is checked automatically from now on. The message is a toast, because a dialog would cover the success
      // message.
      toast('没有收到答复，正在核对是否已收款。再点一次也不会重复收款')
      throw markAsShown(failure)
    }
    if (!answer || !(isScannedByShop(tradeType) || isScannedByCustomer(tradeType)))
      return orderPaid.emit(outTradeNo)
    sales.applyEvent(sale, 'answer')
    if (isScannedByShop(tradeType)) return
    globalData.payCode = answer.codes?.codeUrl || answer.codes?.pageUrl || ''
    open('adminPackage/pages/checkstand/codePay', { totalPrice: amount, outTradeNo })
  }

  async function paySubmit(bill: Bill) {
    const sale = sales.currentSale(shownTab())
    // The sale has ended because the customer has paid in another way in the meantime.
    if (!sale) return
    // The payment data is copied, because the caller may change its own object later.
    Object.assign(sale, { bill: { ...bill, payData: { ...bill.payData } }, time: Date.now() })
    if (!isScannedByShop(bill.payData.tradeType)) return requestPayment(sale)
    scannedSale.value = sale
    showScanCode.value = true
  }

  const placeOrReuseOrder: CheckoutCounter['placeOrReuseOrder'] = async <Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
    held?: unknown,
  ) => {
    const tab = shownTab()
    const text = JSON.stringify(request)
    const sale = sales.currentSale(tab)
    if (sale && isSameOrder(sale, text)) return sale.order as Order
    const order = await place(request)
    // The payment needs the order number, so an empty response is an error.
    if (!order) throw new ReplyError('')
    sales.addSale(tab, { request: text, order, held })
    return order
  }

  return {
    scanned: scannedSale,
    showScanCode,
    submit: (authCode: string) => requestPayment(scannedSale.value!, authCode),
    paySubmit,
    placeOrReuseOrder,
    hasPaid,
    hasMemberPaid,
    hasEnded,
  }
}
