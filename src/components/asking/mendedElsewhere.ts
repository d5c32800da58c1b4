import { t } from '@/locales'
import { open, switchTab } from '@/platform/router'

/** Where the user mends what no other try helps with; nothing for any other reason. */
export function mendedElsewhere(reason: string): { text: string; go: () => void } | undefined {
  if (reason === '请先选择门店')
    return { text: '选择门店', go: () => open('adminPackage/pages/mall/shopList/index') }
  if (reason === '暂无用户信息' || reason === t('user.noBind'))
    return { text: '去绑定', go: () => switchTab('pages/user/user') }
  if (reason === '暂无运费模板')
    return { text: '去添加', go: () => open('businessPackage/pages/templateFreight/index') }
  if (reason === '暂无店铺分类')
    return { text: '去添加', go: () => open('adminPackage/pages/goodscategory/index') }
  if (/^您还不是(师傅|工程师)$/.test(reason))
    return { text: '去接单大厅', go: () => open('workOrderPackage/pages/receivingHall/receivingHall') }
  return undefined
}
