/*
 * Builds the menu of the user's own page from the app's configuration, the tenant and the kind of
 * user. Entries are written as conditions inside fixed groups, and those that don't apply are
 * removed at the end. Most entries open a page themselves, while the others call functions passed
 * in by the page.
 */
import { config, isAppOf, isUserOf } from '@/config'
import { t } from '@/locales'
import { open } from '@/platform/router'
import { isUserOfKind } from '@/store/service'
import type { SysUser } from '@/store/service'

export interface MenuEntry {
  text: string
  hint?: string
  onClick: () => unknown
  /** Link at the end of the row, with its own action. */
  link?: { text: string; onClick: () => unknown }
}

/** Functions that the page provides for some menu entries. All other entries only open another page. */
type MenuActions = Record<'isUser' | 'bind' | 'goSubscription' | 'getMyContract', () => unknown>

/** Returns the menu entries of the user's own page ("mine"), in groups. */
export function minePageMenu(
  user: SysUser | undefined,
  hasConsumerAccount: boolean,
  actions: MenuActions,
): MenuEntry[][] {
  // These two flags are independent. A full app for engineers, for example, has neither the
  // revenue entry nor the subscription entry, but still has the feedback entry.
  const isFull = config.isShow
  const isEngineer = isAppOf('engineerTenantId')
  const security = { text: t('user.Security'), onClick: () => open('adminPackage/pages/user/account/index') }
  const setting = {
    text: t('user.systemSetting'),
    onClick: () => open('adminPackage/pages/user/setting/index'),
  }
  // Users of this tenant get a single group with two entries. No later condition applies to them.
  if (isUserOf('storefrontTenantId', user)) return [[security, setting]]

  // A condition that fails leaves `false` in its place, so the order of the remaining entries
  // never depends on the conditions.
  const sheets: (MenuEntry | false)[][] = [
    [
      !isFull && {
        text: '个人资料',
        onClick: () => open('adminPackage/pages/apply_register/apply_register', { isEdit: 1 }),
      },
      isFull &&
        !isEngineer && {
          text: t('user.Revenue'),
          onClick: actions.isUser,
          link: hasConsumerAccount ? undefined : { text: t('user.Account'), onClick: actions.bind },
        },
      !isEngineer && { text: '消息订阅', hint: '前往订阅', onClick: actions.goSubscription },
    ],
    [
      security,
      isUserOfKind(user, 'clerk') && {
        text: '技师个人信息',
        onClick: () => open('adminPackage/pages/technicianUserCenter/index'),
      },
      setting,
    ],
    [
      { text: t('user.About'), onClick: () => open('adminPackage/pages/user/about') },
      isFull &&
        !isEngineer && {
          text: t('user.application'),
          onClick: () => open('adminPackage/pages/application/index'),
        },
      isEngineer && {
        text: '操作手册',
        onClick: () => open('adminPackage/pages/article/article-info/index', { id: config.manualArticleId }),
      },
      isFull && { text: t('user.feedback'), onClick: () => open('adminPackage/pages/feedback/feedback') },
      isAppOf('technicianTenantId') && { text: t('userAccount.myContract'), onClick: actions.getMyContract },
    ],
  ]
  // The `false` values must go first, because a group that holds only `false` still has a length.
  // In a full app for engineers, all three entries of the first group are `false`, so two groups
  // remain.
  return sheets.map((entries) => entries.filter((entry) => entry !== false)).filter(({ length }) => length)
}
