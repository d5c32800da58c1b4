import { openWholesaleMiniProgram } from '@/components/controls/openWholesaleMiniProgram'
import { toast } from '@/platform/dialogs'
import type { OrderInfo } from './records/orderInfo'

const orderPagesPath = '/shopPackage/pages/order'

/** Opens the list of goods that the shop has ordered from the platform. */
export const openPlatformOrders = () => openWholesaleMiniProgram(`${orderPagesPath}/order-list/index`)

/**
 * Opens the platform's mini program (an app inside WeChat), in which the shop orders the goods that a customer has bought. The
 * parameters aren't encoded, because the mini program doesn't decode them.
 */
export async function openPlatformOrderForm({ id, userAddressId, orderLogistics, listOrderItem }: OrderInfo) {
  if (!userAddressId) return toast('订单地址不存在')
  const { address = '', telNum = '', userName = '' } = orderLogistics ?? {}
  const items = listOrderItem?.map(({ skuId, quantity }) => ({ skuId, quantity })) ?? []
  const skuList = JSON.stringify({ orderId: id, userAddressId, listOrderItem: items })
  const receiver = `address=${address}&telNum=${telNum}&userName=${userName}`
  await openWholesaleMiniProgram(
    `${orderPagesPath}/order-confirm/index?${receiver}&retail=1&noGoodsType=1&skuList=${skuList}`,
  )
}
