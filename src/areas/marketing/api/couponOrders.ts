import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderInfo, OrderItem } from '@/areas/orders/records/orderInfo'
import type { Code } from '@/common/codes'

/** An order in which a customer bought coupons. The spec of an item is in `skuCode`, not in `specInfo`. */
export interface CouponOrder extends OrderInfo {
  totalAmount?: Code | null
  listOrderItem?: (OrderItem & { skuCode?: string | null })[] | null
}

/** Fetches the orders in which customers bought coupons (order type 3). */
export const getCouponOrder = (
  data: Page & { status: '' | 0 | 1 | 2 | 3 | 4; orderType: 3; orderNo?: string },
): Promise<ReplyEnvelope<PagedReply<CouponOrder>>> =>
  restRequest({ url: '/mall/orderinfo/page', data, shop: shownShopId })
