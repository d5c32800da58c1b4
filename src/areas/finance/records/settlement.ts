import type { Code } from '@/common/codes'

/** An order with the status of its payment to the shop. */
export interface OrderSettlement {
  id: string
  shopId?: string
  orderNo?: string | null
  /** Amount that the shop receives. */
  settlementAmount?: Code | null
  listOrderItem?: { id: string; picUrl?: string | null }[] | null
  /** Amount that the customer has paid. */
  paymentPrice?: Code | null
  nickName?: string | null
  userPhone?: string | null
  orderType?: Code | null
  settlementStatus?: Code | null
  paymentTime?: string | null
}

export const settlementTabs = [
  { value: '0', label: '履约中' },
  { value: '1', label: '待结算' },
  { value: '2', label: '结算中' },
  { value: '3', label: '已结算' },
]

// Names of the settlement statuses. The codes must be texts. A number such as 1 counts as unknown.
const states = new Map<unknown, string>([
  ['0', '进行中'],
  ['1', '待结算'],
  ['2', '结算中'],
  ['3', '已完成'],
])
const kinds = new Map<unknown, string>([
  ['0', '其他订单'],
  ['1', '普通订单'],
  ['2', '服务订单'],
  ['3', '优惠券订单'],
  ['4', '权益订单'],
  ['5', '套餐卡订单'],
  ['7', '餐饮订单'],
  ['8', '充值卡订单'],
  ['9', '周期卡订单'],
  ['10', '充值卡充值订单'],
  ['14', '快速收银订单'],
])

export const settlementStatusText = ({ settlementStatus }: OrderSettlement): string =>
  states.get(settlementStatus) ?? '预留状态'
export const orderTypeText = ({ orderType }: OrderSettlement): string => kinds.get(orderType) ?? '预留类型'

/** Returns the customer's name and phone number. Customers at the counter may have no phone number. */
export const buyerText = ({ nickName, userPhone }: OrderSettlement): string =>
  `${nickName ?? ''}${userPhone ? `（${userPhone}）` : ''}`
