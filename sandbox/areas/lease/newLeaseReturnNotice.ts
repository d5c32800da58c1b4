import type { LeaseOrder } from './leaseOrder.ts'

/** Returns the message that informs a shop about a customer's request to return leased goods. */
export const newLeaseReturnNotice = ({ id, shop_id, address, goods, returns }: LeaseOrder) => ({
  shopId: shop_id,
  categoryCode: 'order',
  eventCode: 'rent_refund',
  eventName: '退租申请提醒',
  messageContent: `${address.consignee}申请退租${goods.goods_name}，请尽快审核。`,
  extras: {
    page: `/businessPackage/pages/leaseGoods/orderList/detail?id=${id}&refund_id=${returns.at(-1)!.id}`,
  },
})
