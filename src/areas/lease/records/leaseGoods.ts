import type { Code } from '@/common/codes'

/** A rental package: a period with its price. */
export interface LeasePackage {
  /** Name of the package, e.g. "包月" (monthly). */
  sku: string
  /** Length of the package. Predefined packages are measured in hours. */
  period_num: string
  /** Rent for one period. */
  period_fee: string
  /** When the customer pays. 1: everything at once, 2: before each period. All packages of the goods have the same value. */
  pay_type: Code
  /** Amount from which commissions are calculated. */
  income_base: string
  /** Whether customers can choose the package. Both `true` and 1 mean "yes". */
  if_show: boolean | 0 | 1
}

/** Terms under which goods are rented out. */
export interface LeaseTerms {
  /** Unit of the rental period. 1: hour, 2: day, 3: month, 4: year. `period_str` is the name of the unit. */
  period: Code
  period_str: string
  /** Rent for one unit of time, e.g. one day. */
  actual_period_fee: string
  /** Type of the rental packages. 2: defined by the shop, 4: predefined, e.g. one month. */
  rent_type: Code
  /**
   * Whether customers must pay a deposit (`cash`). 1: yes, 2: no. `cash_free` tells whether the deposit can be waived. 1: yes, 2:
   * no.
   */
  cash_need: Code
  cash: string
  cash_free: Code
  /** Number of days before the end of the lease on which the customer is reminded. */
  expire_remind: string
  /** What happens at the end of the lease. 1: the lease is renewed automatically, 2: the customer isn't charged anymore. */
  renewal_type: Code
  /** Price for buying the rented goods. */
  buyout_fee: string
  /** Whether customers can pay only the difference for the rented goods. 1: no, 2: yes. */
  buyout_type: Code
  /** Whether the customer's usage of the goods is limited in each period. */
  flow_control: boolean
  cost_type: 0 | 1
}

/** Goods that a shop rents out. The app saves the whole record, including fields that it doesn't know. */
export interface LeaseGoods extends LeaseTerms {
  /** Missing for new goods. */
  goods_id?: string
  goods_name: string
  cate_id: string
  sort_order: string
  shop_id: string
  shop_cate_id: string
  freight_template_id: string
  brand: string
  /** Id of the product series. */
  product_id: string
  /** Name of the product model. */
  spu: string
  /** Id of the commission rule. */
  group_id: string
  brief: string
  description?: string | null
  goodsType?: Code
  /** 0: off sale, 1: on sale. */
  if_show: Code
}

/** Lease goods as they appear in lists. */
export interface ListedLeaseGoods {
  goods_id: string
  goods_name: string
  default_image?: string | null
  rent_type: Code
  spec_list?: Pick<LeasePackage, 'sku' | 'period_fee'>[] | null
  period_fee?: Code | null
  period_str?: string | null
  /** 0: off sale, 1: on sale. */
  if_show: Code
}
