import { noAccountMessage } from '@/api/account'
import { noShopMessage } from '@/api/chosenShop'
import { notAWorkerMessage } from '@/areas/workOrders/records/edition'
import { t } from '@/locales'
import { open, switchTab } from '@/platform/router'

/** What shops add themselves, and where. */
const pagesToAdd = {
  运费模板: () => open('businessPackage/pages/templateFreight/index'),
  店铺分类: () => open('adminPackage/pages/goodscategory/index'),
  规格: () => open('adminPackage/pages/skuManagement/index'),
  商品: () => open('adminPackage/pages/mall/goodsspu/list'),
  秒杀商品: () => open('adminPackage/pages/mall/seckill/seckillinfo'),
  '“活动发放”的优惠券': () => open('adminPackage/pages/mall/coupon/couponinfo'),
  服务商品: () => open('adminPackage/pages/mall/addGoods/index', { type: 2 }),
  上架的线下课程: () => open('microClass/pages/courseManage/offlineCourse/list'),
  // They come by its invitation.
  师傅: () => open('adminPackage/pages/qrCode/qrCode'),
  工程师: () => open('adminPackage/pages/qrCode/qrCode'),
}

type AddableRecord = keyof typeof pagesToAdd

/** The text of a picker without any records. A button that leads to the page for adding them stands beside it: see `buttonToFix`. */
export const noneYetText = (what: AddableRecord): string => `暂无${what}`

/** Where the user mends what no other try helps with; nothing for any other reason. */
export function buttonToFix(reason: string): { text: string; go: () => void } | undefined {
  if (reason === noShopMessage)
    return { text: '选择门店', go: () => open('adminPackage/pages/mall/shopList/index') }
  if (reason === noAccountMessage || reason === t('user.noBind'))
    return { text: '去绑定', go: () => switchTab('pages/user/user') }
  if (reason === notAWorkerMessage)
    return { text: '去接单大厅', go: () => open('workOrderPackage/pages/receivingHall/receivingHall') }
  const what = (Object.keys(pagesToAdd) as AddableRecord[]).find((one) => noneYetText(one) === reason)
  return what && { text: '去添加', go: pagesToAdd[what] }
}
