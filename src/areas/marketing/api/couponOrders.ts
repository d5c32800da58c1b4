import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderInfo, OrderItem } from '@/areas/orders/records/orderInfo'
import type { Code } from '@/common/codes'

/** Its items name their spec by its code. */
export interface CouponOrder extends OrderInfo {
  totalAmount?: Code | null
  listOrderItem?: (OrderItem & { skuCode?: string | null })[] | null
}

/** 3 is the kind of orders in which coupons are sold. */
export const getCouponOrder = (
  data: Page & { status: '' | 0 | 1 | 2 | 3 | 4; orderType: 3; orderNo?: string },
): Promise<ReplyEnvelope<PagedReply<CouponOrder>>> =>
  restRequest({ url: '/mall/orderinfo/page', data, shop: shownShopId })
