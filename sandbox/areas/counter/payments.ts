/*
 * Takes payment for counter orders, either at once or after the simulated customer agrees on the
 * phone. A payment request first checks the method, the order and the amount, then follows the
 * branch for its trade type. Immediate payments and the customer's "pay" answer both end in the
 * same function, which marks the order as paid. When the customer has to answer first, the order
 * stays unpaid until then, and a separate query reports whether payment has arrived.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId, roundMoney } from '../../framework/values.ts'
import { requirePayableOrder, markOrderPaid } from '../orders/trade.ts'
import { findPayingCard } from './cardServices.ts'

const newPayType = (paymentTypeValue: string, tradeType: string, paymentTypeName: string) => ({
  id: newId(),
  paymentTypeName,
  paymentTypeValue,
  tradeType,
})

const payTypes = [
  newPayType('4', 'B_C', '扫付款码'),
  newPayType('1', 'W_C_B', '微信收款码'),
  newPayType('2', 'A_C_B', '支付宝收款码'),
  newPayType('5', 'THIRD_PARTY', '聚合收款码'),
  newPayType('3', 'CASH', '现金'),
]
/**
 * Kept apart from the other methods because it is listed only on request, though a payment accepts
 * it either way.
 */
const cardPayType = newPayType('6', 'INVEST_CARD', '充值卡')

interface Payment {
  outTradeNo: string
  amount?: string | number
  payType: string
  authCode?: string
  relationId?: string
}

export const paymentEndpoints: EndpointGroup = (api, store) => {
  const { customerPhone, orders } = store
  // Looks the order up again on each call, so a question answered later shows and pays the order
  // as it is then.
  const orderOf = (orderNo: string | undefined) =>
    orders.rows.find((order) => order.orderNo === orderNo) ?? refuse('订单不存在')

  /** Builds the payment request that the simulated customer sees, with buttons to pay or decline. */
  const phoneQuestion = (orderNo: string, payType: string) => ({
    id: orderNo,
    about() {
      const { paymentPrice, listOrderItem } = orderOf(orderNo)
      const names = listOrderItem.map((item) => item.spuName).join('、')
      return { title: `${names} ￥${paymentPrice}`, note: `订单编号 ${orderNo}` }
    },
    answers: {
      pay: { text: '付款', act: () => payAndHandOver(orderNo, payType) },
      refuse: { text: '不付了', act: () => undefined },
    },
  })
  const askCustomer = (orderNo: string, payType: string) => customerPhone.ask(phoneQuestion(orderNo, payType))

  /**
   * Shows unpaid orders from the counter on the simulated customer's phone, where they can be paid later. Sample orders are left
   * out.
   */
  customerPhone.offer(() =>
    orders.rows
      .filter(({ billedBy, orderNo, status, ...order }) => {
        // Tests whether the key is present, not its value, so even an undefined `updateTime`
        // counts.
        const isNew = 'updateTime' in order
        return isNew && billedBy && status === 0 && !customerPhone.questions.has(orderNo)
      })
      .map(({ orderNo }) => phoneQuestion(orderNo, '1')),
  )

  /** Marks an order as paid and completed, because goods sold at the counter are handed over at once. */
  function payAndHandOver(orderNo: string, paymentType: string, payCardId = '') {
    // An order can be settled in cash or by card while its question is still open on the phone, so
    // the question is withdrawn here for every method.
    customerPhone.withdraw(orderNo)
    markOrderPaid(store, orderOf(orderNo).id, { status: 3, paymentType, payCardId })
  }

  api.get('/mall/orderinfo/getPayType', ({ query }) =>
    query.investCard === 'true' ? [...payTypes, cardPayType] : payTypes,
  )

  api.post<Payment>(
    '/mall/orderinfo/doGo',
    ({ body: { outTradeNo, amount, payType, authCode = '', relationId } }) => {
      const { tradeType } =
        [...payTypes, cardPayType].find((one) => one.paymentTypeValue === payType) ?? refuse('请选择收款方式')
      const { paymentPrice } = requirePayableOrder(orderOf(outTradeNo))
      // Another employee may have changed the price since the payment was started.
      if (Number(amount ?? paymentPrice) !== paymentPrice) refuse('订单金额已变动，请重新选择收款方式')

      // The ending of the code picks the outcome: 99 is refused, 00 asks the customer, and any
      // other valid code falls through and is paid at once.
      if (tradeType === 'B_C') {
        if (!/^\d{16,24}$/.test(authCode)) refuse('付款码无效，请重新扫码')
        if (authCode.endsWith('99')) refuse('顾客账户余额不足，请更换付款方式')
        if (authCode.endsWith('00')) return askCustomer(outTradeNo, payType)
      }
      if (tradeType === cardPayType.tradeType) {
        return payAndHandOver(outTradeNo, payType, findPayingCard(store, orderOf(outTradeNo), relationId).id)
      }

      // Only cash and accepted payment codes get here without needing an answer from the customer.
      if (!['W_C_B', 'A_C_B', 'THIRD_PARTY'].includes(tradeType)) return payAndHandOver(outTradeNo, payType)
      askCustomer(outTradeNo, payType)
      const code = `/sandbox/customer/${outTradeNo}`
      return tradeType === 'THIRD_PARTY' ? { pageUrl: code } : { codeUrl: code }
    },
  )

  api.post('/mall/orderinfo/doQuery/:orderNo', ({ params }) => orderOf(params.orderNo).isPay === '1')

  api.put<{ orderInfoParentId: string; discountAmount: unknown }>(
    '/mall/orderinfo/editTotalPayPrice',
    ({ body }) => {
      const { id, discountAmount, paymentPrice } = requirePayableOrder(orders.get(body.orderInfoParentId))
      // Adds the earlier discount back, so a new discount replaces it instead of stacking. With 90
      // to pay after 10 off, `full` is 100, and a new discount of 25 leaves 75.
      const full = roundMoney(paymentPrice + discountAmount)
      const off = Number(body.discountAmount)
      // Written as a negated range so that NaN from unreadable input is refused too. A discount
      // equal to `full` passes and leaves 0 to pay.
      if (!(off >= 0 && off <= full)) refuse('优惠金额不能大于订单支付金额！')
      orders.change({ id, discountAmount: off, paymentPrice: roundMoney(full - off) })
    },
  )
}
