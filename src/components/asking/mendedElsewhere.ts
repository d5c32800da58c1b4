import { t } from '@/locales'
import { open, switchTab } from '@/platform/router'

const bind = () => ({ text: '去绑定', go: () => switchTab('pages/user/user') })

/** Reasons that no other try helps with, and where the user mends them. */
const places: Record<string, () => { text: string; go: () => void }> = {
  请先选择门店: () => ({ text: '选择门店', go: () => open('adminPackage/pages/mall/shopList/index') }),
  暂无用户信息: bind,
}

export const mendedElsewhere = (reason: string) =>
  (places[reason] ?? (reason === t('user.noBind') ? bind : undefined))?.()
