import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { newId, timeText, yuan } from '../../frame/values.ts'
import { isHeldBy } from './cards.samples.ts'
import { handOver } from './cards.ts'

const type = (paymentTypeValue: string, tradeType: string, paymentTypeName: string) => ({
  id: newId(),
  paymentTypeName,
  paymentTypeValue,
  tradeType,
})

const payTypes = [
  type('4', 'B_C', '扫付款码'),
  type('1', 'W_C_B', '微信收款码'),
  type('2', 'A_C_B', '支付宝收款码'),
  type('5', 'THIRD_PARTY', '聚合收款码'),
  type('3', 'CASH', '现金'),
]
const byCard = type('6', 'INVEST_CARD', '充值卡')

/** Milliseconds until a customer has scanned the code that he is shown. */
const A_MOMENT = 1000

interface Payment {
  outTradeNo: string
  payType: string
  authCode?: string
  relationId?: string
}

export const payments: Part = (api, store) => {
  const { orders, userCards } = store
  const orderOf = (orderNo: string | undefined) =>
    orders.rows.find((order) => order.orderNo === orderNo) ?? refuse('订单不存在')

  /** What is sold at the counter is handed over at once. */
  function settle(orderNo: string, paymentType: string) {
    const order = orderOf(orderNo)
    if (order.isPay === '1') return
    orders.change({
      id: order.id,
      isPay: '1',
      status: 3,
      paymentType,
      paymentTime: timeText(),
      relationId: order.platformOrderType ? handOver(order, store) : order.relationId,
    })
  }

  api.get('/mall/orderinfo/getPayType', ({ query }) =>
    query.investCard === 'true' ? [...payTypes, byCard] : payTypes,
  )

  api.post<Payment>(
    '/mall/orderinfo/doGo',
    ({ body: { outTradeNo, payType, authCode = '', relationId } }) => {
      const { isPay, paymentPrice, userId } = orderOf(outTradeNo)
      const { tradeType } =
        [...payTypes, byCard].find((one) => one.paymentTypeValue === payType) ?? refuse('请选择收款方式')
      if (isPay === '1') refuse('订单已支付')

      if (tradeType === 'B_C' && !/^\d{16,24}$/.test(authCode)) refuse('付款码无效，请重新扫码')
      if (tradeType === byCard.tradeType) {
        const card =
          userCards.rows.filter(isHeldBy(userId)).find((one) => one.cardId === relationId) ??
          refuse('请选择充值卡')
        const remainAmount = yuan(card.remainAmount - paymentPrice)
        if (remainAmount < 0) refuse('充值卡余额不足')
        const consumPrice = yuan(card.consumPrice + paymentPrice)
        userCards.change({ id: card.id, amount: remainAmount, remainAmount, consumPrice })
      }

      if (!['W_C_B', 'A_C_B', 'THIRD_PARTY'].includes(tradeType)) return settle(outTradeNo, payType)
      setTimeout(() => settle(outTradeNo, payType), A_MOMENT)
      const code = `https://pay.example.com/${outTradeNo}`
      return tradeType === 'THIRD_PARTY' ? { pageUrl: code } : { codeUrl: code }
    },
  )

  api.post('/mall/orderinfo/doQuery/:orderNo', ({ params }) => orderOf(params.orderNo).isPay === '1')

  api.put<{ orderInfoParentId: string; discountAmount: unknown }>(
    '/mall/orderinfo/editTotalPayPrice',
    ({ body }) => {
      const { id, isPay, discountAmount, paymentPrice } = orders.get(body.orderInfoParentId)
      const full = yuan(paymentPrice + discountAmount)
      const off = Number(body.discountAmount)
      if (isPay === '1') refuse('订单已支付')
      if (!(off >= 0 && off <= full)) refuse('优惠金额不能大于订单支付金额！')
      orders.change({ id, discountAmount: off, paymentPrice: yuan(full - off) })
    },
  )
}
