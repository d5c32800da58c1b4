import { onUnmounted, shallowRef } from 'vue'
import { Refused, taken } from '@/api/reply'
import { is } from '@/common/codes'
import { toast } from '@/platform/dialogs'
import { open, redirect, useShown } from '@/platform/router'
import { readRecord, remove, write } from '@/platform/storage'
import { globalData } from '@/store/globalData'
import { commonPayOrder, doQuery } from './api/payment'
import type { Counter, Sale } from './counter'
import { paid } from './paid'
import { usePoll } from './usePoll'

/** Milliseconds between two questions whether the customer has paid. */
const PAUSE = 2500
/** Milliseconds for which a payment is remembered when the phone ends the app meanwhile. */
const MEMORY = 600_000
const memory = 'counterPayment'

interface Remembered {
  outTradeNo: string
  time: number
}

const isShownCode = (tradeType: string) => is(tradeType, 'W_C_B', 'A_C_B', 'THIRD_PARTY')

/**
 * The way from an order to its money. Nothing is charged twice: an order that was asked for before is first looked up, and
 * whoever tries again has the same order.
 */
export function usePayment(counter: { hasCart: boolean }, startAnew: () => void) {
  const sale = shallowRef<Sale>()
  const showScanCode = shallowRef(false)
  /** The payment that the back end knows of, and that is not known to have ended. */
  const underWay = shallowRef('')
  let placed: { request: string; order: unknown } | undefined

  const shown = useShown()
  const poll = usePoll(PAUSE, finish)

  function follow(outTradeNo: string) {
    underWay.value = outTradeNo
    write(memory, { outTradeNo, time: Date.now() } satisfies Remembered)
    poll.start(outTradeNo)
  }

  function forget() {
    poll.stop()
    underWay.value = ''
    placed = undefined
    remove(memory)
  }

  function finish(outTradeNo: string) {
    forget()
    // Whoever is busy with the next customer goes on with that.
    if (sale.value && sale.value.payData.outTradeNo !== outTradeNo) return toast('上一单支付成功')
    showScanCode.value = false
    toast('支付成功')
    startAnew()
    if (counter.hasCart) return
    setTimeout(() => shown.value && redirect('adminPackage/pages/checkstand/paySuccess'), 500)
  }

  async function submit(authCode?: string) {
    const { payData } = sale.value!
    const { amount, outTradeNo, tradeType } = payData
    if (underWay.value === outTradeNo && (await taken(doQuery(outTradeNo)))) return finish(outTradeNo)
    let codes: Awaited<ReturnType<typeof commonPayOrder>>['data'] = null
    try {
      codes = await taken(commonPayOrder(authCode ? { ...payData, authCode } : payData))
    } catch (failure) {
      // Only a plain refusal says that nothing was charged.
      if (failure instanceof Refused && !failure.statusCode) forget()
      else follow(outTradeNo)
      throw failure
    }
    if (!isShownCode(tradeType) && tradeType !== 'B_C') return finish(outTradeNo)
    follow(outTradeNo)
    if (tradeType === 'B_C') return
    globalData.payCode = codes?.codeUrl || codes?.pageUrl || ''
    open('adminPackage/pages/checkstand/codePay', { totalPrice: amount, outTradeNo })
  }

  const paySubmit: Counter['paySubmit'] = async (next) => {
    // The tab may go on with its record.
    sale.value = { ...next, payData: { ...next.payData } }
    if (next.payData.tradeType === 'B_C') showScanCode.value = true
    else await submit()
  }

  async function orderFor<Request extends object, Order>(
    request: Request,
    place: (request: Request) => Promise<Order>,
  ): Promise<Order> {
    const text = JSON.stringify(request)
    if (placed?.request === text) return placed.order as Order
    const order = await place(request)
    // Without a number there is nothing to pay.
    if (!order) throw new Refused('')
    placed = { request: text, order }
    return order
  }

  // The page of the code has led to a new counter: this one, below, is not to ask for the same money again.
  paid.on((outTradeNo) => {
    if (outTradeNo !== underWay.value) return
    forget()
    startAnew()
  })

  const remembered = readRecord<Remembered>(memory)
  if (remembered && Date.now() - remembered.time < MEMORY) follow(remembered.outTradeNo)
  onUnmounted(forget)

  return { sale, showScanCode, underWay, submit, paySubmit, orderFor }
}
