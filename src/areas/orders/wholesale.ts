import { openWholesaleMiniProgram } from '@/components/controls/openWholesaleMiniProgram'
import { toast } from '@/platform/dialogs'
import type { OrderInfo } from './records/orderInfo'

const orderPagesPath = '/shopPackage/pages/order'

/** Where a shop follows what it has ordered from the platform. */
export const openPlatformOrders = () => openWholesaleMiniProgram(`${orderPagesPath}/order-list/index`)

/** Has the platform send what the customer has bought. The mall reads the values as they are, not encoded. */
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
