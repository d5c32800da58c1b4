import type { Code } from '@/common/codes'

/** What a customer thinks of goods that he bought. */
export interface GoodsReview {
  id: string
  shopId?: string
  /** Empty for those who stay unnamed. */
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
  /** When the reply was stored: until then there is none, whatever `sellerReply` holds. */
  replyTime?: string | null
}
