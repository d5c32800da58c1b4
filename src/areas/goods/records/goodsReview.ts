import type { Code } from '@/common/codes'

/** A customer's review of ordered goods. */
export interface GoodsReview {
  id: string
  shopId?: string
  /** Name of the customer. Empty for anonymous reviews. */
  nickName?: string | null
  headimgUrl?: string | null
  createTime?: string
  goodsSpu?: { name: string } | null
  orderId?: string
  orderNo?: string
  orderItem?: { picUrl?: string; spuName: string; paymentPrice: Code; quantity: Code } | null
  goodsScore?: Code
  serviceScore?: Code
  logisticsScore?: Code
  content?: string | null
  sellerReply?: string | null
  /** Time of the shop's reply. If the time is missing, the shop hasn't replied, even if `sellerReply` contains text. */
  replyTime?: string | null
}
