import { describeSale } from '@/areas/orders/records/orderInfo'
import type { Code } from '@/common/codes'
import { shortTimeText } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** An order of leased goods, as it appears in lists. */
export interface LeaseOrder {
  order_id: string
  user_id: string
  /** 1 if the order includes an operator for the machine. */
  is_worker?: Code | null
  status: Code
  order_goods_list?: { id: string; default_image?: string | null; goods_name: string }[] | null
  order_amount: Code
  created_at: string
}

/** Returns a short description of the order: goods, amount and time. The customer's name is missing in lists of lease orders. */
export const describeLeaseOrder = ({
  order_goods_list: goods,
  order_amount,
  created_at,
}: LeaseOrder): string =>
  joinWithCommas(describeSale('', goods?.[0]?.goods_name, order_amount), shortTimeText(created_at))

/** Details of an order of leased goods. */
export interface LeaseOrderDetail {
  status: Code
  quantity_total?: Code | null
  order_amount?: Code | null
  /** Price of additional services. `cash_total` is the deposit, `shipping_pay` the delivery fee. */
  added_price?: Code | null
  cash_total?: Code | null
  shipping_pay?: Code | null
  /** Number of times the customer has renewed the lease. */
  renew_count?: Code | null
  /** The customer's reason for returning the goods. */
  refund_reason?: string | null
  extm_info?: {
    /** Id of the delivery address. Missing if the order isn't delivered. */
    addr_id?: Code | null
    consignee?: string | null
    phone_tel?: string | null
    province_name?: string | null
    city_name?: string | null
    county_name?: string | null
    address?: string | null
  } | null
  order_goods?: LeasedGoods[] | null
  /** The device that the customer rents, with the start and end of the lease. */
  order_goods_use?: { device_sn?: string | null; start_time?: string | null; end_time?: string | null } | null
}

export interface LeasedGoods {
  order_id: string
  default_image?: string | null
  goods_name: string
  rent_type?: Code
  /** Name of the package. `spu` is the name of the product model. */
  sku?: string | null
  spu?: string | null
  price_total?: Code | null
  /** Number of rented periods. `period_fee` is the price of one period. */
  quantity?: Code | null
  period_fee?: Code | null
  created_time?: string | null
  /** Time of the payment, despite the field's name. */
  shipping_date?: string | null
}

/** Details that a shop enters when shipping an order. Fields that don't apply are empty. */
export interface LeaseShipment {
  order_id: string
  logistics_company: string
  logistics_no: string
  /**
   * Type of the shipped devices. Empty if the shop has selected single devices: their serial numbers are in `device_sn`,
   * separated by commas.
   */
  device_type: string
  device_sn: string
  need_worker: boolean
  worker_id: string
  need_bind: boolean
  seller_note: string
  /** Licence plate. This field and the next two (phone number and operator) are only set for vehicles. */
  car_number: string
  shpping_phone_mob: string
  worker_name: string
}

/** The shop's decision on a return request. 20: approved, with the amounts to refund. -1: refused, with the reason in `memo`. */
export interface LeaseRefundCheck {
  id: string
  status: 20 | -1
  cash_real: string
  deposit_real: string
  memo: string
}
