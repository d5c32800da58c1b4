import { accAdd, accDiv, accMul, accSub } from '@/common/amounts'
import type { Code } from '@/common/codes'

type Value = Code | null | undefined

const isMissing = (value: Value) => value === undefined || value === null
const decimal = (value: Value) => Number.parseFloat(String(value))

/** Names for the status of a commission by code. The code can be a number or text. */
const orderStatuses: Partial<Record<string, string>> = {
  0: '待完成',
  1: '已完成',
  2: '已取消',
  10: '提现中',
  11: '已提现',
  12: '已审批拒绝',
}
export const getOrderStatusName = (incomeStatus: Value): string =>
  orderStatuses[String(incomeStatus)] ?? '其他'

/** Reasons for a change of a customer's points, by type code. */
const pointsChanges = new Map<Value, string>([
  [0, '用户初始化'],
  [1, '会员初始化'],
  [2, '商品赠送'],
  [3, '退款赠送减回'],
  [4, '商品抵扣'],
  [5, '订单取消抵扣加回'],
  [6, '退款抵扣加回'],
  [7, '签到'],
  [8, '生日积分'],
  [9, '完善资料'],
  [10, '到店打卡'],
  [11, '实名认证'],
  [12, '消费赠送'],
  [13, '充值赠送'],
  [14, '订单评价'],
  [15, '邀请新人'],
  [16, '推广收益'],
  [17, '发布帖子'],
  [18, '获得点赞'],
  [19, '回复帖子'],
  [20, '阅读文章'],
  [21, '分享小程序'],
  [101, '用于兑换（积分商城消费）'],
  [102, '积分抵现'],
  [103, '积分失效'],
])
/** Returns the reason for a change of points. The type must be a number. A text such as "7" counts as unknown. */
export const pointsChangeReason = (type: Value): string => pointsChanges.get(type) ?? '预留类型'

const refundStatuses = new Map<Value, string>([
  [0, '待发货'],
  [1, '退款中'],
  [2, '审核中'],
  [11, '已退款'],
  [12, '已驳回'],
  [20, '待退货'],
  [21, '退货中'],
  [22, '已退款'],
  [212, '已驳回'],
])

/** Hides the middle of a card number or name. The longer the text, the more characters stay visible at both ends. */
export function replaceStar(text: string | null | undefined): string | undefined {
  if (isMissing(text)) return undefined
  const { length } = text!
  if (length <= 2) return text!
  if (length <= 4) return text![0] + '**' + text!.slice(3)
  const ends = length <= 8 ? 2 : 3
  return text!.slice(0, ends) + '*'.repeat(length - 2 * ends) + text!.slice(-ends)
}

/** Functions with which the wallet and agent pages format amounts. Amounts can be numbers or texts. */
const numFix = {
  fixedNum: (value: Value) => (isMissing(value) ? undefined : decimal(value).toFixed(2)),
  /**
   * Returns the value with two decimals. Further decimals are cut off instead of rounded, so that the shown amount is never too
   * high.
   */
  fixedNumTwo(value: Value, digits = 2): string | 0 {
    if (!Number.isFinite(Number(value ?? '')) || value === '' || isMissing(value)) return 0
    const [whole = '', decimals = ''] = String(value).split('.')
    return Number(`${whole}.${decimals.slice(0, digits)}`).toFixed(digits)
  },
  parseFloatNum: (value: Value) => (isMissing(value) ? undefined : decimal(value)),
  floatNum: (value: Value) => (value ? decimal(value) : 0),
  replaceStar,
  /** Returns the digits before the decimal point (part 0) or after it (part 1). */
  splitNum(value: Value, part: 0 | 1) {
    const text = String(value || 0)
    return (text.includes('.') ? text : `${text}.00`).split('.')[part]!
  },
  includeBool: (text: string, piece: string) => text.includes(piece),
  getPercent: (a: Value, b: Value) => ((100 * Number(a)) / Number(b)).toFixed(2),
  differences: (a: Value, b: Value) => Number(b) - Number(a),
  listToString: (list: readonly unknown[]) => list.join(','),
  accAdd,
  accSub,
  accMul,
  accDiv,
  percentage: (a: Value, b: Value) => `${Math.trunc(accMul(accDiv(a, b), 100))}%`,
  getOrderStatusName,
  rewardType: pointsChangeReason,
}

export const num = {
  ...numFix,
  orderStatusText: (status: Value) => refundStatuses.get(status) ?? '',
}
