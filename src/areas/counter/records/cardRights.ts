import { accAdd, accSub } from '@/common/amounts'
import { is } from '@/common/codes'
import type { CouponRight, DiscountRight, ServiceRight, UserCardDetail } from './heldCard'
import { discountTypes } from './rights'

/** Table with the benefits of a card. If there are more headings than cells, the last column contains buttons. */
interface RightsPanel {
  heads: readonly string[]
  rows: (card: UserCardDetail) => string[][]
  emptyText: string
}

/** Tables with the benefits of a card, by the label of their tab. */
export type RightsPanels = Readonly<Record<'包含服务' | '赠送优惠券' | '折扣权益', RightsPanel>>

const servicesLeftText = ({ num, used }: ServiceRight) =>
  is(num, -1) ? '无限' : `${num || 0}/${accAdd(num, used)}`
const couponsLeftText = ({ num, used }: CouponRight) => `${accSub(num, used)}/${num || 0}`

const servicesPanel = (used: string, left: string, unit: string): RightsPanel => ({
  heads: ['赠送服务', used, left, '操作'],
  rows: ({ serviceRights }) =>
    (serviceRights ?? []).map((right) => [
      right.rightName ?? '',
      `${right.used || 0}${unit}`,
      servicesLeftText(right),
    ]),
  emptyText: '暂无服务信息',
})

const couponsPanel = (left: string): RightsPanel => ({
  heads: ['赠送优惠券', '使用/过期', left],
  rows: ({ couponRights }) =>
    (couponRights ?? []).map((right) => [
      right.rightName ?? '',
      `${right.used || 0}张`,
      couponsLeftText(right),
    ]),
  emptyText: '暂无优惠券信息',
})

const priceRangeText = ({ priceUp, priceDown }: DiscountRight) =>
  accSub(priceUp, priceDown) ? `￥${priceDown} - ￥${priceUp}` : String(priceUp ?? '')

/** Returns a function that formats a discount with its unit. `usual` is the unit for discounts without a type. */
const discountTextWith =
  (usual: string) =>
  ({ discount, discountType }: DiscountRight) =>
    `${discount ?? ''}${discountTypes.find(({ value }) => is(discountType, value))?.label ?? usual}`

const discountsPanel = (
  emptyText: string,
  discountOf: (right: DiscountRight) => string,
  ofAllGoods?: (right: DiscountRight) => string[][],
): RightsPanel => ({
  heads: ['选择商品', '销售价', '折扣比例'],
  rows({ discountRights }) {
    const rights = discountRights ?? []
    if (ofAllGoods && is(rights[0]?.rightId, -1)) return ofAllGoods(rights[0]!)
    return rights.map((right) => [right.rightName ?? '', priceRangeText(right), discountOf(right)])
  },
  emptyText,
})

/** Benefit tables on the page of a customer's card. */
export const heldCardRights: RightsPanels = {
  包含服务: servicesPanel('使用', '剩余/次数', ' 次'),
  赠送优惠券: couponsPanel('剩余/张'),
  折扣权益: discountsPanel(
    '暂无折扣商品信息',
    discountTextWith('%'),
    ({ discount, serviceGoodsDiscount, benefitCardDiscount }) => [
      ['全部实物商品', '', `${discount || 0}%`],
      ['全部服务商品', '', `${serviceGoodsDiscount || 0}%`],
      ['全部付费优惠券', '', `${benefitCardDiscount || 0}%`],
    ],
  ),
}

/** Benefit tables on the page of a card sale. */
export const soldCardRights: RightsPanels = {
  包含服务: servicesPanel('使用/过期', '剩余/总数', '张'),
  赠送优惠券: couponsPanel('剩余/总数'),
  折扣权益: discountsPanel('暂无折扣信息', discountTextWith('折')),
}
