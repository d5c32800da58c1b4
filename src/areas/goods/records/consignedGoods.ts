import { accSub, isAtMost } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { priceProblem } from './goodsSku'

/** Goods that another shop offers for resale. */
export interface GoodsOfferedByOtherShop {
  id: string
  name: string
  /** URL of a single picture. */
  picUrls?: string | null
  /** Price that the supplying shop gets, despite the field's name. */
  consignmentStatus?: Code | null
  /** Recommended sales price. */
  salePrice?: Code | null
  /** Number of items sold, despite the field's name. */
  stock?: Code | null
  shopId: string
  shopName?: string
  shopImg?: string | null
}

/** Goods of another shop that this shop resells. */
export interface ConsignedGoods {
  id: string
  name: string
  /** URL of a single picture. */
  picUrls?: string | null
  salePrice?: Code | null
  stock?: Code | null
  saleNum?: Code | null
  shelf?: Switch
  /** "0": waiting for approval, "1": approved. */
  verifyStatus?: Code
  shopId: string
  shopName?: string
  /** Shop categories of the goods, top level first. */
  category?: { id: string }[] | null
  distributionRuleId?: string | null
  $distributionRule?: string
}

/** The prices that a reselling shop sets for one SKU. Other fields of the SKU are sent back unchanged. */
export interface ConsignedSku {
  skuId: string
  skuName?: string
  salesPrice?: Code | null
  commissionBase?: Code | null
}

/** Terms under which a shop supplies its goods to reselling shops. */
export interface ConsignmentOffer {
  goodsSpuId: string
  goodsSpuName: string
  /** Price that the supplying shop gets per item. All SKUs have the same price. */
  salesPrice?: Code | null
  spuSpecVos?: ConsignedSku[] | null
}

/** Request for adding or changing resold goods. For changed goods, it contains all fields of the stored record. */
export interface ConsignedGoodsPayload extends Partial<ConsignedGoods> {
  goodsSpuId: string
  name: string
  shopId?: string
  tenant_id?: string
  /** Ids of the selected category and its parent categories, top level first. */
  goodsSpuShopCategoryList: { cateId: string }[]
  distributionRuleId: string
  $distributionRule: string
  $goodsSpuShopCategory: ''
  spuSpecVos: ConsignedSku[]
}

/** Data of the form for reselling goods: the supplying shop's offer and the reselling shop's own settings. */
export interface ConsignedGoodsDraft extends ConsignmentOffer {
  /** The stored record, if the shop already resells the goods. */
  stored?: ConsignedGoods
  name: string
  skus: ConsignedSku[]
  /** Ids of the selected category and its parent categories, top level first. */
  path: string[]
  ruleId: string
}

export const toConsignedGoodsDraft = (
  offer: ConsignmentOffer,
  stored?: ConsignedGoods,
): ConsignedGoodsDraft => ({
  ...offer,
  stored,
  // For new goods the name starts empty, because the reselling shop chooses its own name.
  name: stored ? (offer.goodsSpuName ?? '') : '',
  skus: offer.spuSpecVos ?? [],
  path: (stored?.category ?? []).map(({ id }) => id),
  ruleId: stored?.distributionRuleId ?? '',
})

/** Rules for merging the user's changes with changes that others have saved in the meantime. SKUs are matched by `skuId`. */
export const consignedSkuMergeRules: MergeRules = { keyOf: ({ skuId }) => skuId }

/** Returns the profit per item as text: sales price minus purchase price. Returns "--" if one of the prices is missing. */
export const profitTextOrDashes = (price?: Code | null, cost?: Code | null): string =>
  isEmpty(price) || isEmpty(cost) ? '--' : `￥${accSub(price, cost)}`

/** Returns a warning for each sales price below the price that the shop pays to the supplying shop. */
export const consignedPriceDoubts = (skus: readonly ConsignedSku[], cost?: Code | null): string[] =>
  skus
    .filter(({ salesPrice }) => !isEmpty(cost) && !isAtMost(cost, salesPrice))
    .map(({ salesPrice }) => `销售价${salesPrice}元低于代销价${cost}元`)

export const validateConsignedGoods = (
  form: Pick<ConsignedGoodsDraft, 'name' | 'path' | 'skus'>,
): FieldErrors => ({
  name: !form.name.trim() && '请填写商品名称',
  categories: !form.path.length && '请选择门店分类',
  salesPrice:
    (form.skus.some(({ salesPrice }) => isEmpty(salesPrice)) && '请设置销售价') || priceProblem(form.skus),
})
