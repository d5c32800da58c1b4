import { noAccountMessage } from '@/api/account'
import { noShopMessage } from '@/api/chosenShop'
import { notAWorkerMessage } from '@/areas/workOrders/records/edition'
import { t } from '@/locales'
import { open, switchTab } from '@/platform/router'

/** Kinds of records that a shop can add itself. Each function opens the page for adding such a record. */
const pagesToAdd = {
  运费模板: () => open('businessPackage/pages/templateFreight/index'),
  店铺分类: () => open('adminPackage/pages/goodscategory/index'),
  规格: () => open('adminPackage/pages/skuManagement/index'),
  商品: () => open('adminPackage/pages/mall/goodsspu/list'),
  // New goods aren't on sale until the shop has approved them in its list of goods.
  '在售商品，请添加并审核': () => open('adminPackage/pages/mall/goodsspu/list'),
  '在售服务商品，请添加并审核': () => open('adminPackage/pages/mall/goodsspu/list'),
  '在售餐饮商品，请添加并审核': () => open('adminPackage/pages/mall/goodsspu/foodList'),
  充值卡: () => open('businessPackage/pages/card/cardInfo/index', { type: 0, cardType: 1 }),
  周期卡: () => open('businessPackage/pages/card/cardInfo/index', { type: 0, cardType: 2 }),
  次卡: () => open('businessPackage/pages/card/cardInfo/index', { type: 0, cardType: 3 }),
  预约主体: () => open('adminPackage/pages/appointmentList/addAppointmenMain'),
  排班信息: () => open('adminPackage/pages/scheduling/index'),
  可选店员: () => open('adminPackage/pages/mall/employeeList/detail'),
  秒杀商品: () => open('adminPackage/pages/mall/seckill/seckillinfo'),
  '“活动发放”的优惠券': () => open('adminPackage/pages/mall/coupon/couponinfo'),
  服务商品: () => open('adminPackage/pages/mall/addGoods/index', { type: 2 }),
  上架的线下课程: () => open('microClass/pages/courseManage/offlineCourse/list'),
  // This page shows the invitation code, with which workers can join the shop.
  师傅: () => open('adminPackage/pages/qrCode/qrCode'),
  工程师: () => open('adminPackage/pages/qrCode/qrCode'),
}

type AddableRecord = keyof typeof pagesToAdd

/** Text of a picker without options, e.g. "暂无规格". For these texts, `buttonToFix` returns a button to add such a record. */
export const noneYetText = (what: AddableRecord): string => `暂无${what}`

/** Text of an empty list or picker if the records can only be added in the back office, e.g. "暂无教师，请在管理后台添加". */
export const addInBackOfficeText = (what: string): string => `暂无${what}，请在管理后台添加`

/**
 * Returns a button for an error message. The button opens the page where the user can fix the cause. Returns undefined if there
 * is no such page.
 */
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
