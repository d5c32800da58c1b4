import { isDashboard } from '@/api/chosenShop'
import { isEmpty } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { validateMobile } from '@/common/texts'
import type { StoredShop } from '@/store/records'

/** The account with which a member of a shop's staff signs in. */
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
  /** Ids of the two roles: [role in the back office, role in this app]. */
  roleIds?: (string | null)[] | null
  /** Code of the skill level. */
  userLevelId?: Code | null
  /** Whether customers can write messages to this user. */
  isCustomer?: Switch
  /** Contact id of this user. Customers' messages to the user are sent to this contact. */
  customerServiceId?: string | null
  /** Id of the linked consumer account, i.e. the user's own account as a customer. */
  userId?: string | null
}

export const accountTypes = [
  { type: '2', name: '店主' },
  { type: '3', name: '店员' },
]

/**
 * Draft of a staff account for the form. Each role has its own field, so that changes by two colleagues to different roles can be
 * merged.
 */
export interface StaffAccountDraft extends Omit<StaffAccount, 'roleIds'> {
  adminRole?: string | null
  appRole?: string | null
}

/** Creates the draft of a new account for the current shop. The shop can't be changed later. */
export function newStaffAccount(shop: StoredShop): StaffAccountDraft {
  const { id: shopId, name: shopName }: StoredShop = isDashboard(shop) ? {} : shop
  return { avatar: '', type: '', shopId, shopName }
}

export function toStaffAccountDraft({ roleIds, ...stored }: StaffAccount): StaffAccountDraft {
  const [adminRole, appRole] = roleIds ?? []
  return { ...stored, adminRole, appRole }
}

/**
 * Returns the role ids in the order [role in the back office, role in this app]. If only the role in the back office is missing,
 * the first entry is null.
 */
function toRoleIds({ adminRole, appRole }: StaffAccountDraft): (string | null)[] {
  if (appRole) return [adminRole ?? null, appRole]
  return adminRole ? [adminRole] : []
}

/** Lists of options in the staff form. */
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

/**
 * Creates the payload for saving a staff account. It also contains the names of the selected options, in fields starting with
 * "$".
 */
export function toStaffAccountPayload(
  draft: StaffAccountDraft,
  { levels, adminRoles, appRoles }: LoadedChoices,
) {
  const { adminRole, appRole, ...account } = draft
  return {
    ...account,
    // Phone keyboards add a space after a completed word. With this space, the employee couldn't sign in.
    ...(!account.id && { username: account.username?.trim() }),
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
