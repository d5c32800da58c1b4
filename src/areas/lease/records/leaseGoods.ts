import type { Code } from '@/common/codes'

/** One of the ways in which goods are let: a period and its rent. */
export interface LeasePackage {
  /** Its name. */
  sku: string
  /** How long it lasts: the fixed ones in hours. */
  period_num: string
  /** The rent of one period. */
  period_fee: string
  /** 1 all at once, 2 before each period. All packages of goods have the same. */
  pay_type: Code
  /** What commissions are reckoned on. */
  income_base: string
  /** Whether customers can choose it. A new one has 1, its switch makes it true or false. */
  if_show: boolean | 0 | 1
}

/** On which terms goods are let. */
export interface LeaseTerms {
  /** The unit of time: 1 hour, 2 day, 3 month, 4 year; and its name. */
  period: Code
  period_str: string
  /** The rent of one unit. */
  actual_period_fee: string
  /** 4 is let in the fixed packages, 2 in packages of the shop's own. */
  rent_type: Code
  /** 1 asks for a deposit, 2 for none; `cash` is its amount, and `cash_free` 1 lets it be waived, 2 not. */
  cash_need: Code
  cash: string
  cash_free: Code
  /** So many days before the end the customer is reminded. */
  expire_remind: string
  /** At the end: 1 goes on, 2 stops. */
  renewal_type: Code
  /** What the goods cost who keeps them; with `buyout_type` 2 he pays only the difference, with 1 all. */
  buyout_fee: string
  buyout_type: Code
  /** Limits how much they are used in a period. */
  flow_control: boolean
  cost_type: 0 | 1
}

/** What a shop lets. It is written whole: fields that the app doesn't know go back as they came. */
export interface LeaseGoods extends LeaseTerms {
  /** New goods have none. */
  goods_id?: string
  goods_name: string
  cate_id: string
  sort_order: string
  shop_id: string
  shop_cate_id: string
  freight_template_id: string
  /** The brand's name. */
  brand: string
  /** The series. */
  product_id: string
  /** The model. */
  spu: string
  /** The rule by which commissions are shared. */
  group_id: string
  brief: string
  description?: string | null
  goodsType?: Code
  /** 1 is on sale. */
  if_show: Code
}

/** The same in a list. */
export interface ListedLeaseGoods {
  goods_id: string
  goods_name: string
  default_image?: string | null
  rent_type: Code
  spec_list?: Pick<LeasePackage, 'sku' | 'period_fee'>[] | null
  period_fee?: Code | null
  period_str?: string | null
  /** 1 is on sale. */
  if_show: Code
}
