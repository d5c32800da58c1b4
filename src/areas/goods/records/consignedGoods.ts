import { accSub, isAtMost } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { priceProblem } from './goodsSku'

/** What another shop offers on the market. */
export interface GoodsOfferedByOtherShop {
  id: string
  name: string
  /** One address. */
  picUrls?: string | null
  /** What the offering shop gets for them. */
  consignmentStatus?: Code | null
  /** What it suggests as the price. */
  salePrice?: Code | null
  /** How many it has sold. */
  stock?: Code | null
  shopId: string
  shopName?: string
  shopImg?: string | null
}

/** Goods of another shop that this one sells as its own. */
export interface ConsignedGoods {
  id: string
  name: string
  /** One address. */
  picUrls?: string | null
  salePrice?: Code | null
  stock?: Code | null
  saleNum?: Code | null
  shelf?: Switch
  /** "0" awaits its review. */
  verifyStatus?: Code
  shopId: string
  shopName?: string
  /** Where they stand in the shop, from the top down. */
  category?: { id: string }[] | null
  distributionRuleId?: string | null
  $distributionRule?: string
}

/** What a shop sets for one sku. All other fields go back as they came. */
export interface ConsignedSku {
  skuId: string
  skuName?: string
  salesPrice?: Code | null
  commissionBase?: Code | null
}

/** What a shop takes over, by the id on the market or by that of what it has taken before. */
export interface ConsignmentOffer {
  goodsSpuId: string
  goodsSpuName: string
  /** What the offering shop gets for each, whatever the sku. */
  salesPrice?: Code | null
  spuSpecVos?: ConsignedSku[] | null
}

/** Goods as they go onto the shelf; changed ones take all fields of the stored record along. */
export interface ConsignedGoodsPayload extends Partial<ConsignedGoods> {
  goodsSpuId: string
  name: string
  shopId?: string
  tenant_id?: string
  /** Each level down to the chosen one. */
  goodsSpuShopCategoryList: { cateId: string }[]
  distributionRuleId: string
  $distributionRule: string
  $goodsSpuShopCategory: ''
  spuSpecVos: ConsignedSku[]
}

/** What the form of a shop has: what another one offers, with what this one makes of it. */
export interface ConsignedGoodsDraft extends ConsignmentOffer {
  /** What it has taken before, as its list tells. */
  stored?: ConsignedGoods
  name: string
  skus: ConsignedSku[]
  /** The categories down to the one in which the goods stand. */
  path: string[]
  ruleId: string
}

export const toConsignedGoodsDraft = (
  offer: ConsignmentOffer,
  stored?: ConsignedGoods,
): ConsignedGoodsDraft => ({
  ...offer,
  stored,
  // The shop gives market goods a name of its own.
  name: stored ? (offer.goodsSpuName ?? '') : '',
  skus: offer.spuSpecVos ?? [],
  path: (stored?.category ?? []).map(({ id }) => id),
  ruleId: stored?.distributionRuleId ?? '',
})

/** How the shop's changes go into what the offering shop has changed meanwhile. */
export const consignedSkuMergeRules: MergeRules = { keyOf: ({ skuId }) => skuId }

/** What a shop earns with each, in words: what it sells them for without what the offering shop gets. */
export const profitTextOrDashes = (price?: Code | null, cost?: Code | null): string =>
  isEmpty(price) || isEmpty(cost) ? '--' : `￥${accSub(price, cost)}`

/** What would cost the shop more than it brings. */
export function consignedPriceDoubt(skus: readonly ConsignedSku[], cost?: Code | null): string | false {
  const odd = skus.find(({ salesPrice }) => !isEmpty(cost) && !isAtMost(cost, salesPrice))
  return Boolean(odd) && `销售价${odd!.salesPrice}元低于代销价${cost}元`
}

/** What a shop must still say before the goods can go onto its shelf. */
export const validateConsignedGoods = (
  form: Pick<ConsignedGoodsDraft, 'name' | 'path' | 'skus'>,
): FieldErrors => ({
  name: !form.name.trim() && '请填写商品名称',
  categories: !form.path.length && '请选择门店分类',
  salesPrice:
    (form.skus.some(({ salesPrice }) => isEmpty(salesPrice)) && '请设置销售价') || priceProblem(form.skus),
})
