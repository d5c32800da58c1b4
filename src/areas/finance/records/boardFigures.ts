import { accDiv, accMul } from '@/common/amounts'
import type { Code } from '@/common/codes'
import type { OperateDashboard } from '../api/statistics'

type FigureName = keyof OperateDashboard

interface FigureCard {
  /** Heading, or the heading's key in the locale files. */
  title: string
  figures: Partial<Record<FigureName, string>>
  /** Explanation of the numbers. */
  note?: string
}

export const figureCards: readonly FigureCard[] = [
  {
    title: '营业额数据',
    figures: {
      dayIncome: '现金流收入',
      goodsIncome: '商品收入',
      serviceIncome: '服务收入',
      cardIncome: '办卡收入',
      rechargeIncome: '续卡收入',
      cashierIncome: '快速收银收入',
      memberIncome: '持卡会员收入',
      otherIncome: '其他收入',
      refundAmount: '退款金额',
    },
    note: '含退款金额',
  },
  {
    title: '耗卡数据看板',
    figures: {
      goodsCardPayIncome: '商品消耗',
      serviceCardPayIncome: '服务消耗',
      cashierCardPayIncome: '快速收银消耗',
    },
  },
  {
    title: 'shuDataBoardju.orderModifiers',
    figures: {
      payOrderCount: '订单总数',
      spuOrderCount: '商品订单数',
      serviceOrderCount: '项目订单数',
      buyCardOrderCount: '购卡订单数',
      chargeOrderCount: '充值订单数',
      cashierOrderCount: '快速收银订单数',
      otherOrderCount: '其他订单数',
      refundOrderCount: '退款/售后订单',
    },
  },
  {
    title: 'shuDataBoardju.customerAnalysis',
    figures: {
      visitorCount: '访客数',
      memberCount: '关注会员',
      dealCount: '客户总数',
      newDealCount: '新增成交人数',
      customerPrice: '客单价',
      cardMemberCount: '持卡会员总数',
      newMemberCount: '新增持卡会员数',
      newMemberCountRadio: '购卡转换率',
    },
  },
]

/** Returns a number of the data board, or 0 if the number is missing. Back ends leave out numbers that are 0. */
export const figureOrZero = (value: Code | null | undefined): Code => (Number(value) ? value! : 0)

/**
 * Compares the numbers of two periods. `trend` is 1 for an increase and -1 for a decrease.
 * `text` is the newer number in percent of the older one, with the sign of the change. An increase by 20% is therefore
 * "+120.00%", not "+20.00%".
 */
export function compareFigures(
  newer: Code | null | undefined,
  older: Code | null | undefined,
): { text: string; trend: 1 | 0 | -1 } {
  const [now, before] = [figureOrZero(newer), figureOrZero(older)]
  const trend = Math.sign(Number(now) - Number(before)) as 1 | 0 | -1
  const share = () => `${accMul(100, accDiv(now, before)).toFixed(2)}%`
  const size = now && before ? share() : `${now || before || '0%'}`
  // Amounts are negative if refunds exceed sales. Remove their minus sign, because the text already begins with a sign.
  return { text: (trend < 0 ? '-' : '+') + size.replace('-', ''), trend }
}
