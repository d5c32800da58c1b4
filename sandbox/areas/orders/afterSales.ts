import { randomUUID } from 'node:crypto'
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { roundMoney } from '../../framework/values.ts'
import { type sampleAfterSales, isRefundGranted } from './afterSales.samples.ts'
import { cancelledStatus } from './order.ts'
import { maxItemRefund, refundItem } from './trade.ts'

const statuses: Record<number, string> = {
  1: '退款申请中',
  10: '退款中',
  11: '已退款',
  12: '已驳回',
  2: '退货申请中',
  20: '待退货',
  21: '退货中',
  211: '已退款',
  212: '已拒绝退款',
  213: '已拒绝退货',
}

/** Statuses of refused refund requests. Orders don't show these requests any more. */
const refusedStatuses = [12, 212, 213]

/** Milliseconds until the simulated customer has sent back the goods. */
const RETURN_TIME = 10_000

type StoredCase = ReturnType<typeof sampleAfterSales>[number]

export const withStatusText = (afterSales: StoredCase) => ({
  ...afterSales,
  statusDesc: statuses[afterSales.afterSalesStatus]!,
})

type Case = ReturnType<typeof withStatusText>

interface Decision {
  afterSalesId: string
  agree: boolean
  /** 2: refund to the customer's balance, otherwise: refund through the original payment method */
  amountBackType?: number
  refundAmount?: unknown
  remark?: string
}

interface Review {
  afterSalesId: string
  agree: boolean
  receivedOrNot: boolean
  returnOrNot: boolean
  afterReason?: string
}

export const afterSalesEndpoints: EndpointGroup = (api, store) => {
  const { afterSales: cases, orders } = store
  for (const one of cases.rows) {
    updateOrderItems(one)
    orders.change({ id: one.orderId, refundAmount: one.refundAmount })
  }

  /**
   * Updates the refund status of a product in its order, and cancels the order if all its goods are refunded. A product with only
   * a partial refund still counts as sold, unless the customer has returned the product.
   */
  function updateOrderItems({
    orderId,
    itemId,
    afterSalesStatus,
    statusDesc,
    refundAmount,
    isReturned,
  }: Case) {
    const order = orders.get(orderId)
    const listOrderItem = order.listOrderItem.map((item) => {
      if (item.id !== itemId) return item
      const isPaidBack = isRefundGranted(afterSalesStatus)
      const isKept = isPaidBack && !isReturned && refundAmount < maxItemRefund(item, order)
      return {
        ...item,
        refundDesc: isKept || refusedStatuses.includes(afterSalesStatus) ? '' : statusDesc,
        isRefunded: isPaidBack && !isKept,
      }
    })
    const isOver = listOrderItem.every((item) => item.isRefunded)
    orders.change({
      id: orderId,
      listOrderItem,
      status: isOver ? cancelledStatus(order) : order.status,
    })
  }

  const kinds = { refundMoney: [1, 10, 11, 12], refundGoods: [2, 20, 21, 211, 212, 213] }
  for (const [kind, states] of Object.entries(kinds))
    api.get(`/mall/afterSales/page/${kind}`, ({ shopId, query: { searchValue = '', ...query } }) =>
      paginate(
        cases.rows.filter((one) => states.includes(one.afterSalesStatus) && one.id.includes(searchValue)),
        { shopId, ...query },
      ),
    )

  /**
   * Ids of refund requests by token. Each time the app loads a refund request, it gets a token that it must send with the
   * decision.
   */
  const tokens = new Map<string, string>()
  api.get('/mall/afterSales/:id', ({ params }) => {
    const { id, spuName, picUrl, ...details } = cases.getIfAllowed(params.id)
    const requestToken = randomUUID()
    tokens.set(requestToken, id)
    return { requestToken, details: { id, ...details, spuInfos: [{ spuName, picUrl }] } }
  })

  function decide(one: Case, requestToken: string | undefined, from: number[], fields: Partial<StoredCase>) {
    if (tokens.get(requestToken ?? '') !== one.id) refuse('请求已失效，请重新打开该售后单')
    updateOrderItems(cases.changeIf(one.id, { afterSalesStatus: from }, fields, '该售后单已处理'))
    for (const [token, id] of tokens) if (id === one.id) tokens.delete(token)
  }

  api.post<Decision>('/mall/orderrefunds/handler', ({ query, body }) => {
    const one = cases.getIfAllowed(body.afterSalesId)
    const { remark = '' } = body
    const [granted, refused] = one.afterSalesStatus === 1 ? [11, 12] : [211, 212]
    const say = (fields: Partial<StoredCase>) =>
      decide(one, query.requestToken, [1, 21], { ...fields, remark })
    if (!body.agree) return say({ afterSalesStatus: remark ? refused : refuse('请填写拒绝原因') })

    const refundAmount = roundMoney(Number(body.refundAmount))
    const order = orders.get(one.orderId)
    const item = order.listOrderItem.find(({ id }) => id === one.itemId)!
    if (!(refundAmount >= 0)) refuse('请输入正确的退款金额')
    const most = maxItemRefund(item, order)
    if (refundAmount > most) refuse(`退款金额不能大于实付金额${most}元`)
    const isUnsent = [1, 13].includes(order.status) && !item.isSent
    const isBack = granted === 11 ? isUnsent && refundAmount === most : one.isReturned
    say({ afterSalesStatus: granted, refundAmount })
    refundItem(store, { ...one, isBack, toBalance: body.amountBackType === 2 })
  })

  api.post<Review>('/mall/refundsProduct/handler', ({ query, body }) => {
    const one = cases.getIfAllowed(body.afterSalesId)
    const remark = body.afterReason || refuse('请输入售后原因')
    // 20: waiting for the returned goods, 21: only the refund is left
    const next = body.returnOrNot && !body.receivedOrNot ? 20 : 21
    const isReturned = body.returnOrNot
    decide(one, query.requestToken, [2], { afterSalesStatus: body.agree ? next : 213, remark, isReturned })
    const isComing = () => one.afterSalesStatus === 20
    const arrive = () => isComing() && updateOrderItems(cases.change({ id: one.id, afterSalesStatus: 21 }))
    if (isComing()) setTimeout(arrive, RETURN_TIME)
  })
}
