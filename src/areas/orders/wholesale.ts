import { taken } from '@/api/reply'
import { getWxApp } from '@/areas/shell/api/upms'
import { is } from '@/common/codes'
import { toast } from '@/platform/dialogs'
import { openMiniProgram } from '@/platform/miniPrograms'
import type { OrderInfo } from './records/orderInfo'

async function openWholesale(path: string) {
  const { records } = await taken(getWxApp({ current: 1, size: 20, descs: 'create_time', appType: 1 }))
  const mall = records?.find(({ appMode }) => is(appMode, 2))
  if (mall?.id) openMiniProgram({ appId: mall.id, path: `/shopPackage/pages/order/${path}` })
  else toast('请配置批采小程序')
}

/** Where a shop follows what it has ordered from the platform. */
export const openPlatformOrders = () => openWholesale('order-list/index')

/** Has the platform send what the customer has bought. The mall reads the values as they are, not encoded. */
export async function orderFromPlatform({ id, userAddressId, orderLogistics, listOrderItem }: OrderInfo) {
  if (!userAddressId) return toast('订单地址不存在')
  const { address = '', telNum = '', userName = '' } = orderLogistics ?? {}
  const items = listOrderItem?.map(({ skuId, quantity }) => ({ skuId, quantity })) ?? []
  const skuList = JSON.stringify({ orderId: id, userAddressId, listOrderItem: items })
  const receiver = `address=${address}&telNum=${telNum}&userName=${userName}`
  await openWholesale(`order-confirm/index?${receiver}&retail=1&noGoodsType=1&skuList=${skuList}`)
}
