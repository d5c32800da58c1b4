import type { LeaseOrder } from './leaseOrder.ts'

/** Leads the shop to the order that a customer wants to give back, and to his request. */
export const createReturnNotice = ({ id, shop_id, address, goods, returns }: LeaseOrder) => ({
  shopId: shop_id,
  categoryCode: 'order',
  eventCode: 'rent_refund',
  eventName: '退租申请提醒',
  messageContent: `${address.consignee}申请退租${goods.goods_name}，请尽快审核。`,
  extras: {
    page: `/businessPackage/pages/leaseGoods/orderList/detail?id=${id}&refund_id=${returns.at(-1)!.id}`,
  },
})
