import { pickCyclic, timeText, sampleIdGenerator, roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Order } from './order.ts'

/** Statuses of the sample refund requests for unsent orders. 1: waiting for the shop's decision, 10: being refunded */
const unsentStatuses = [1, 1, 10, 1]
const receivedStatuses = [2, 21, 11, 2, 20, 12, 211, 1, 213, 21, 212, 2, 11]

const reasons = [
  '拍错了规格，麻烦退一下。',
  '收到时外包装破损，里面压坏了一半',
  '不想要了',
  '比页面上写的少了一份，和客服沟通过，同意按少的部分退还差价，请尽快处理，谢谢！',
  '下单后超过三天没有发货',
]

/** Whether the money has been refunded or is being refunded. */
export const isRefundGranted = (afterSalesStatus: number): boolean => [10, 11, 211].includes(afterSalesStatus)

export function sampleAfterSales({ orders }: Store) {
  const id = sampleIdGenerator('aftersales')
  const paid = (states: number[]) =>
    orders.rows.filter(
      ({ isPay, orderTag, relationId, status }) =>
        isPay === '1' && !relationId && !orderTag && states.includes(status),
    )

  const caseOf = (order: Order, afterSalesStatus: number, n: number) => {
    const item = order.listOrderItem[0]!
    const applyAmount = n % 4 === 3 ? roundMoney(item.paymentPrice / 2) : item.paymentPrice
    return {
      id: id(),
      shopId: order.shopId,
      orderId: order.id,
      orderNo: order.orderNo,
      itemId: item.id,
      afterSalesStatus,
      spuName: item.spuName,
      picUrl: item.picUrl,
      specInfo: item.specInfo,
      createUserName: order.userName,
      userPhone: order.userPhone,
      afterReason: pickCyclic(reasons, n),
      applyAmount,
      refundAmount: isRefundGranted(afterSalesStatus) ? applyAmount : 0,
      refundsFreightAmount: 0,
      /** Whether the customer returns the goods to the shop. */
      isReturned: afterSalesStatus >= 20,
      /** The shop's reply to the customer. */
      remark: '',
      createTime: timeText((Date.parse(order.createTime) + Date.now()) / 2),
    }
  }
  return [
    ...paid([1, 13]).flatMap((order, n) =>
      n % 2 ? [caseOf(order, pickCyclic(unsentStatuses, (n - 1) / 2), n)] : [],
    ),
    // Only orders with several goods are used, because these orders keep their status when one product is refunded.
    ...paid([3, 4])
      .filter((order) => order.listOrderItem.length > 1)
      .map((order, n) => caseOf(order, pickCyclic(receivedStatuses, n), n)),
  ]
}
