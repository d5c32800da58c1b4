import { isPositiveMoney } from '@/common/amounts'
import { is, isEmpty, codeText } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'
import type { LeaseGoods, LeasePackage, LeaseTerms, ListedLeaseGoods } from './leaseGoods'

/** Names of the units for rental periods, by the code in `period`. */
export const periodUnits = { 1: '小时', 2: '天', 3: '月', 4: '年' }

/** Options of the selection fields in the lease goods form: texts by field name and code. */
export const leaseTermOptions = {
  rent_type: { 4: '固定套餐模式', 2: '套餐模式' },
  pay_type: {
    1: '一次性支付,用户需要先支付所有套餐费用',
    2: '周期付(先付后用),按周期支付,用户先支付再使用',
  },
  cash_need: { 1: '需要押金，押金在用户退租时，可以申请进行退回', 2: '不需要押金，用户租赁直接支付套餐金额' },
  cash_free: { 1: '支持免押金', 2: '不支持免押金' },
  renewal_type: {
    1: '自动续费，生成账单进行计费（按单元周期计费）',
    2: '停止计费，设备停止使用，线下处理回收',
  },
  buyout_type: { 1: '不支持差额买断', 2: '支持差额买断' },
}

/** Returns the name of the unit for rental periods. Some goods contain only the code of the unit (`period`). */
export const periodUnitText = ({ period, period_str }: Pick<LeaseTerms, 'period' | 'period_str'>): string =>
  period_str || codeText(period, periodUnits)

/** Whether customers choose from the eight predefined packages, not from packages defined by the shop. */
export const hasFixedPackages = ({ rent_type }: Pick<LeaseGoods | ListedLeaseGoods, 'rent_type'>): boolean =>
  is(rent_type, 4)

/** Whether the package has a rent above 0. Packages without a rent are only offered for vehicles. */
export const hasRent = ({ period_fee }: Pick<LeasePackage, 'period_fee'>): boolean =>
  isPositiveMoney(period_fee)

/** Returns the part of the sentence before the first comma. */
const firstClause = (sentence: string) => sentence.split('，')[0]!

/** Short summaries of the lease terms. A summary is empty while its amount is missing. */
export const leaseTermSummaries = {
  deposit({ cash_need, cash, cash_free }: LeaseTerms) {
    if (!is(cash_need, 1)) return firstClause(codeText(cash_need, leaseTermOptions.cash_need))
    return isEmpty(cash) ? '' : joinWithCommas(`${cash}元`, codeText(cash_free, leaseTermOptions.cash_free))
  },
  renewal: ({ expire_remind, renewal_type }: LeaseTerms) =>
    isEmpty(expire_remind)
      ? ''
      : joinWithCommas(
          `提前${expire_remind}天提醒`,
          firstClause(codeText(renewal_type, leaseTermOptions.renewal_type)),
        ),
  buyout: ({ buyout_fee, buyout_type }: LeaseTerms) =>
    isEmpty(buyout_fee)
      ? ''
      : joinWithCommas(`${buyout_fee}元`, codeText(buyout_type, leaseTermOptions.buyout_type)),
  packages: ({ actual_period_fee, rent_type, ...terms }: LeaseTerms) =>
    isEmpty(actual_period_fee)
      ? ''
      : joinWithCommas(
          `${actual_period_fee}元 / ${periodUnitText(terms)}`,
          codeText(rent_type, leaseTermOptions.rent_type),
        ),
}

/**
 * Returns the rent for one period and the name of the period. If the packages are predefined, uses the first package with a rent.
 */
export function leasePrice(goods: ListedLeaseGoods): { fee: Code; unit: string } {
  const packages = goods.spec_list ?? []
  const first = packages.find(hasRent) ?? packages[0]
  const [fee, unit] = hasFixedPackages(goods)
    ? [first?.period_fee, first?.sku]
    : [goods.period_fee, goods.period_str]
  return { fee: isEmpty(fee) ? 0 : fee, unit: unit || '' }
}
