import { sampleIdGenerator } from '../../framework/values.ts'

const permissions = [
  'DataBoard.month',
  'DataBoard.realTime',
  'Secondary',
  'Weekly',
  'mall:goodsappraises:edit',
  'mall:goodspu:edit',
  'mall:goodspu:editPrice:price',
  'mall:goodspu:editPrice:stock',
  'mall:goodspu:grounding',
  'mall:goodsspu:edit',
  'mall:goodsspu:editPrice',
  'mall:grouponinfo:edit',
  'mall:orderinfo:edit',
  'rechargeable',
]

const id = sampleIdGenerator('sysrole')
const role = (clientType: 'admin' | 'tenant-app', name: string, permissions: string[] = []) => ({
  id: id(),
  clientType,
  name,
  permissions,
})

/** Roles with their permissions. clientType admin: back office, tenant-app: this app. */
export const roles = [
  role('admin', '门店管理员'),
  role('admin', '门店运营'),
  role('admin', '门店财务'),
  role('tenant-app', '店长', permissions),
  role(
    'tenant-app',
    '店员',
    permissions.filter((name) => !name.includes('editPrice')),
  ),
  role('tenant-app', '核销员', ['mall:orderinfo:edit']),
]

const idOf = (name: string) => roles.find((role) => role.name === name)!.id

/** Types of users who are allowed to change prices. */
const pricingUserTypes = ['1', '2', '4']

/** Returns the ids of the roles that a new user gets: [role in the back office, role in this app]. */
export const defaultRoleIds = (type: string): (string | null)[] =>
  pricingUserTypes.includes(type) ? [idOf('门店管理员'), idOf('店长')] : [null, idOf('店员')]

export const permissionsOfRoles = (roleIds: (string | null)[]): string[] =>
  roles.filter(({ id }) => roleIds.includes(id)).flatMap(({ permissions }) => permissions)
