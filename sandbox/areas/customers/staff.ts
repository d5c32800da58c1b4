/*
 * Lists the staff accounts of shops and lets managers create and change them. Both ways of writing
 * go through the same checks, which also pick the fields that may be saved. The replies are built
 * by one function that removes private fields. A call to refuse ends the request, so the code
 * after a check can rely on it.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, canAccess, paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { roles } from '../shared/roles.ts'
import { type User, newUserFields } from '../shared/session.ts'

/** Skill levels of service staff. */
const levels = ['初级服务师', '中级服务师', '高级服务师', '首席服务师'].map((name, index) => ({
  type: 31 + index,
  name,
}))

/** Whether a user is active staff of a shop. Administrators (type 1) and agents (type 4) aren't shop staff. */
export const isActiveShopStaff = (user: User): boolean => !['1', '4'].includes(user.type) && !user.closed

/**
 * Only these fields are taken over from a request. The user name, password and shop are missing
 * here on purpose of the update endpoint: they are set once, when the account is created.
 */
const changeable = [
  'type',
  'roleIds',
  'userLevelId',
  'avatar',
  'isCustomer',
  'email',
  'phone',
  'nickName',
] as const

type Account = Pick<User, 'id' | 'username' | 'password' | 'shopId' | (typeof changeable)[number]>

export const staffEndpoints: EndpointGroup = (api, { shops, users }) => {
  // The undefined values come after the copied user and override its fields, and JSON leaves them
  // out. A new private field of a user must be added here too.
  const toStaffReply = (user: User) => ({
    ...user,
    shopName: shops.get(user.shopId).name,
    ...{ password: undefined, thirdSession: undefined, shopIds: undefined, closed: undefined },
  })

  api.get('/upms/shopuser/page', ({ query: { keyword = '', ...query } }) => {
    // An empty keyword is part of every text, so a request without one keeps all the staff found
    // so far.
    const found = users.rows
      .filter((one) => isActiveShopStaff(one) && canAccess(one))
      .filter(({ nickName, phone }) => `${nickName} ${phone}`.includes(keyword))
    return paginate(found.map(toStaffReply), query)
  })
  api.get('/upms/shopuser/staff', ({ query }) =>
    users.rows.filter((one) => isActiveShopStaff(one) && one.shopId === query.shopId).map(toStaffReply),
  )
  api.get('/dis/admin/site/level/staff', ({ request }) => {
    if (request.header('client-type') !== 'admin') refuse('客户端类型不支持')
    return levels
  })
  api.get('/upms/role/shop/roles', ({ query: { clientType } }) =>
    Response.json(filterAndSort(roles, { clientType }).map(({ id, name }) => ({ id, name }))),
  )

  /** Checks the data of a staff account and returns the fields that the manager is allowed to change. */
  function toValidFields(manager: User, account: Account): Fields {
    if (!['1', '2'].includes(manager.type)) refuse('您没有管理员工账号的权限')
    const { id, type, phone, nickName } = account
    if (!nickName) refuse('请填写员工昵称')
    if (!/^1[3-9]\d{9}$/.test(phone)) refuse('请输入正确的手机号码')
    // The account's own id is skipped, so saving it with an unchanged phone number works. A new
    // account has an empty id and is compared with all the others.
    if (users.rows.some((one) => one.id !== id && one.phone === phone)) refuse('该手机号已被其他账号使用')
    // Types 2 and 3 can be chosen freely. Any other type passes only if the existing account
    // already has it, so nobody can be given such a type here.
    if (!['2', '3'].includes(String(type)) && (!id || users.get(id).type !== type)) refuse('账号类型不支持')
    // Fields that the request leaves out are not returned at all, so a change doesn't overwrite
    // them with undefined.
    return Object.fromEntries(changeable.flatMap((name) => (name in account ? [[name, account[name]]] : [])))
  }

  api.post<Account>('/upms/shopuser', ({ user, body }) => {
    // The empty id makes the checks treat the account as new, even if the request contains an id.
    const fields = toValidFields(user, { ...body, id: '' })
    const { username, password, shopId } = body
    if (!username || !password) refuse('请填写账号和密码')
    if (users.rows.some((one) => one.username === username)) refuse('该账号已存在')
    const { tenantId } = shops.get(shopId)
    const account = newUserFields({ username, type: body.type, shopId, tenantId })
    // Later values win: the checked fields replace the defaults, including the empty list of
    // roles.
    users.add({ ...account, roleIds: [], ...fields, password })
  })
  api.put<Account>('/upms/shopuser', ({ user, body }) => {
    // This looks at the stored account, not at the type in the request, so an administrator can't
    // be changed by sending type 2.
    if (!isActiveShopStaff(users.get(body.id))) refuse('只能修改员工的账号')
    users.change({ ...toValidFields(user, body), id: body.id })
  })
}
