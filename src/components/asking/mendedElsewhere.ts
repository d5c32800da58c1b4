import { t } from '@/locales'
import { open, switchTab } from '@/platform/router'

/** Shops add these themselves: where a picker lacks them, it says so in these words. */
const added: Readonly<Partial<Record<string, () => void>>> = {
  暂无运费模板: () => open('businessPackage/pages/templateFreight/index'),
  暂无店铺分类: () => open('adminPackage/pages/goodscategory/index'),
  暂无规格: () => open('adminPackage/pages/skuManagement/index'),
  暂无商品: () => open('adminPackage/pages/mall/goodsspu/list'),
  暂无秒杀商品: () => open('adminPackage/pages/mall/seckill/seckillinfo'),
  '暂无“活动发放”的优惠券': () => open('adminPackage/pages/mall/coupon/couponinfo'),
  暂无服务商品: () => open('adminPackage/pages/mall/addGoods/index', { type: 2 }),
  暂无上架的线下课程: () => open('microClass/pages/courseManage/offlineCourse/list'),
  // They come by its invitation.
  暂无师傅: () => open('adminPackage/pages/qrCode/qrCode'),
  暂无工程师: () => open('adminPackage/pages/qrCode/qrCode'),
}

/** Where the user mends what no other try helps with; nothing for any other reason. */
export function mendedElsewhere(reason: string): { text: string; go: () => void } | undefined {
  if (reason === '请先选择门店')
    return { text: '选择门店', go: () => open('adminPackage/pages/mall/shopList/index') }
  if (reason === '暂无用户信息' || reason === t('user.noBind'))
    return { text: '去绑定', go: () => switchTab('pages/user/user') }
  if (/^您还不是(师傅|工程师)$/.test(reason))
    return { text: '去接单大厅', go: () => open('workOrderPackage/pages/receivingHall/receivingHall') }
  const go = added[reason]
  return go && { text: '去添加', go }
}
