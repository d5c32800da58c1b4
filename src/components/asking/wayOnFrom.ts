import { t } from '@/locales'
import { open, switchTab } from '@/platform/router'

interface WayOn {
  text: string
  go: () => void
}

/** Where that is mended which another try can't help; for most reasons nowhere. */
export const wayOnFrom = (reason: string): WayOn | undefined =>
  ({
    请先选择门店: { text: '选择门店', go: () => open('adminPackage/pages/mall/shopList/index') },
    [t('user.noBind')]: { text: '去绑定', go: () => switchTab('pages/user/user') },
  })[reason]
