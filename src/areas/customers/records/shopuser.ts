import { isDashboard } from '@/api/chosenShop'
import { isEmpty } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { copyOf } from '@/common/json'
import { validateMobile } from '@/common/texts'
import type { CurrentShop } from '@/store/records'

/** The account with which one of a shop's staff signs in. */
export interface ShopUser {
  id?: string
  username?: string
  password?: string
  nickName?: string | null
  phone?: string | null
  email?: string | null
  avatar?: string | null
  shopId?: string
  shopName?: string
  type?: Code | null
  /** The role at the back office, and the one in this app. */
  roleIds?: (string | null)[] | null
  /** The service level, by its `type`. */
  userLevelId?: Code | null
  /** Customers can write to this user. */
  isCustomer?: Switch
  /** Whom customers write to when they write to this user. */
  customerServiceId?: string | null
  /** The consumer account that is bound to it. */
  userId?: string | null
}

export const accountTypes = [
  { type: '2', name: '店主' },
  { type: '3', name: '店员' },
]

/** Places in `roleIds`. */
export const [adminRole, appRole] = [0, 1] as const

export type ShopUserDraft = ShopUser & { roleIds: (string | null)[] }

/** An account stays in its shop for good: it begins with the one that is worked in, not with the first of the tenant. */
export function newStaff(shop: CurrentShop): ShopUserDraft {
  const { id: shopId, name: shopName }: CurrentShop = isDashboard(shop) ? {} : shop
  return { roleIds: [], avatar: '', type: '', shopId, shopName }
}

export const draftOf = (stored: ShopUser): ShopUserDraft => ({
  ...copyOf(stored),
  roleIds: [...(stored.roleIds ?? [])],
})

/** A place without a role before one that has one is null. */
export const withRole = ([admin = null, app]: readonly (string | null)[], place: 0 | 1, id: string) =>
  place === appRole ? [admin, id] : app === undefined ? [id] : [id, app]

/** What the form chooses from. */
export interface StaffChoices {
  shops: { id: string; name: string }
  levels: { type: Code; name: string }
  adminRoles: { id: string; name: string }
  appRoles: { id: string; name: string }
}

const nameOf = <Option extends { name: string }>(
  options: readonly Option[] | undefined,
  key: keyof Option,
  code: Code | null | undefined,
) => options?.find((option) => String(option[key]) === String(code))?.name ?? ''

type Lists = { readonly [List in keyof StaffChoices]: { data?: readonly StaffChoices[List][] } }

/** The back end keeps the names of the codes, too. */
export const accountToSave = (account: ShopUserDraft, { levels, adminRoles, appRoles }: Lists) => ({
  ...account,
  $type: nameOf(accountTypes, 'type', account.type),
  $adminRoleId: nameOf(adminRoles.data, 'id', account.roleIds[adminRole]),
  $tenantRoleId: nameOf(appRoles.data, 'id', account.roleIds[appRole]),
  $userLevelId: nameOf(levels.data, 'type', account.userLevelId),
})

export const missingIn = (account: ShopUser) => ({
  shopId: !account.id && !account.shopId && '请选择店铺',
  type: isEmpty(account.type) && '请选择账号类型',
  avatar: !account.avatar && '头像不能为空',
  username: !account.id && !account.username && '请输入账号',
  password: !account.id && !account.password && '请输入密码',
  phone: phoneError(account.phone),
  nickName: !account.nickName && '昵称不能为空',
})

function phoneError(phone: ShopUser['phone']) {
  if (!phone) return '手机号不能为空'
  return !validateMobile(String(phone)) && '手机号码不正确'
}
