import { describeSale } from '@/areas/orders/records/orderInfo'
import type { Code } from '@/common/codes'
import { shortTimeText } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** An order of something to be let, in a list. */
export interface LeaseOrder {
  order_id: string
  user_id: string
  /** 1 comes with somebody who works the machine. */
  is_worker?: Code | null
  status: Code
  order_goods_list?: { id: string; default_image?: string | null; goods_name: string }[] | null
  order_amount: Code
  created_at: string
}

/** An order in a question. Lists don't tell whose it is, but when it was made. */
export const describeLeaseOrder = ({
  order_goods_list: goods,
  order_amount,
  created_at,
}: LeaseOrder): string =>
  joinWithCommas(describeSale('', goods?.[0]?.goods_name, order_amount), shortTimeText(created_at))

/** The same by itself. */
export interface LeaseOrderDetail {
  status: Code
  quantity_total?: Code | null
  order_amount?: Code | null
  /** The price of the additional services, the deposit and the freight. */
  added_price?: Code | null
  cash_total?: Code | null
  shipping_pay?: Code | null
  /** How often the customer has renewed it. */
  renew_count?: Code | null
  /** Why he wants to give it back. */
  refund_reason?: string | null
  extm_info?: {
    /** Set for orders that are delivered. */
    addr_id?: Code | null
    consignee?: string | null
    phone_tel?: string | null
    province_name?: string | null
    city_name?: string | null
    county_name?: string | null
    address?: string | null
  } | null
  order_goods?: LeasedGoods[] | null
  /** The device that the customer has. */
  order_goods_use?: { device_sn?: string | null; start_time?: string | null; end_time?: string | null } | null
}

export interface LeasedGoods {
  order_id: string
  default_image?: string | null
  goods_name: string
  rent_type?: Code
  /** The name of the package, and the model. */
  sku?: string | null
  spu?: string | null
  price_total?: Code | null
  /** For how many periods, and what one costs. */
  quantity?: Code | null
  period_fee?: Code | null
  created_time?: string | null
  /** When it was paid. */
  shipping_date?: string | null
}

/** What a shop says when it ships an order. What doesn't apply is empty. */
export interface LeaseShipment {
  order_id: string
  logistics_company: string
  logistics_no: string
  /** What kind of device is sent, or the devices themselves, joined by commas. */
  device_type: string
  device_sn: string
  need_worker: boolean
  worker_id: string
  need_bind: boolean
  seller_note: string
  /** Of vehicles: their plate, whom to call about the delivery, and who works them. */
  car_number: string
  shpping_phone_mob: string
  worker_name: string
}

/** What a shop says to a customer who gives something back: 20 agrees to so much rent and deposit, -1 refuses for a reason. */
export interface LeaseRefundCheck {
  id: string
  status: 20 | -1
  cash_real: string
  deposit_real: string
  memo: string
}
