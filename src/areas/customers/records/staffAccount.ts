import { isDashboard } from '@/api/chosenShop'
import { isEmpty } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { validateMobile } from '@/common/texts'
import type { StoredShop } from '@/store/records'

/** The account with which one of a shop's staff signs in. */
export interface StaffAccount {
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

/** Each role is a field of its own: while one of them is changed a colleague may take the other away. */
export interface StaffAccountDraft extends Omit<StaffAccount, 'roleIds'> {
  adminRole?: string | null
  appRole?: string | null
}

/** An account stays in its shop for good: it begins with the one that is worked in, not with the first of the tenant. */
export function newStaffAccount(shop: StoredShop): StaffAccountDraft {
  const { id: shopId, name: shopName }: StoredShop = isDashboard(shop) ? {} : shop
  return { avatar: '', type: '', shopId, shopName }
}

export function toStaffAccountDraft({ roleIds, ...stored }: StaffAccount): StaffAccountDraft {
  const [adminRole, appRole] = roleIds ?? []
  return { ...stored, adminRole, appRole }
}

/** A place without a role before one that has one is null. */
function toRoleIds({ adminRole, appRole }: StaffAccountDraft): (string | null)[] {
  if (appRole) return [adminRole ?? null, appRole]
  return adminRole ? [adminRole] : []
}

/** What the form chooses from. */
export interface StaffChoices {
  shops: { id: string; name: string }
  levels: { type: Code; name: string }
  adminRoles: { id: string; name: string }
  appRoles: { id: string; name: string }
}

const findOptionName = <Option extends { name: string }>(
  options: readonly Option[] | undefined,
  key: keyof Option,
  code: Code | null | undefined,
) => options?.find((option) => String(option[key]) === String(code))?.name ?? ''

type LoadedChoices = { readonly [List in keyof StaffChoices]: { data?: readonly StaffChoices[List][] } }

/** The back end keeps the names of the codes, too. */
export function toStaffAccountPayload(
  draft: StaffAccountDraft,
  { levels, adminRoles, appRoles }: LoadedChoices,
) {
  const { adminRole, appRole, ...account } = draft
  return {
    ...account,
    roleIds: toRoleIds(draft),
    $type: findOptionName(accountTypes, 'type', account.type),
    $adminRoleId: findOptionName(adminRoles.data, 'id', adminRole),
    $tenantRoleId: findOptionName(appRoles.data, 'id', appRole),
    $userLevelId: findOptionName(levels.data, 'type', account.userLevelId),
  }
}

export const validateStaffAccount = (account: StaffAccountDraft): FieldErrors => ({
  shopId: !account.id && !account.shopId && '请选择店铺',
  type: isEmpty(account.type) && '请选择账号类型',
  avatar: !account.avatar && '头像不能为空',
  username: !account.id && !account.username && '请输入账号',
  password: !account.id && !account.password && '请输入密码',
  phone: phoneError(account.phone),
  nickName: !account.nickName && '昵称不能为空',
})

function phoneError(phone: StaffAccount['phone']) {
  if (!phone) return '手机号不能为空'
  return !validateMobile(String(phone)) && '手机号码不正确'
}
