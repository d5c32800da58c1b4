import { createDecipheriv, randomInt } from 'node:crypto'
import { initialAccounts, lateAccounts, smsCode } from '../../accounts.ts'
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, pickCyclic, samplePicturePath } from '../../framework/values.ts'
import type { Settings } from '../../settings.ts'
import type { Customer } from '../customers/customers.samples.ts'
import { markOrdersReadyForPickUp } from '../orders/orderSteps.ts'
import type { Shop } from '../shop/shops.ts'
import { defaultRoleIds, permissionsOfRoles } from './roles.ts'

export function sampleUsers(
  { tenant_id }: Settings,
  shops: Shop[],
  customers: Customer[],
  accounts = initialAccounts,
  kind = 'sysuser',
) {
  const id = sampleIdGenerator(kind)
  return accounts.map(({ username, password, phone, type, nickName, shops: places }, index) => ({
    id: id(),
    /**
     * Id of the consumer account that receives the user's earnings. Clerks and warehouse workers have no such account at first.
     */
    userId: type === '3' || type === '6' ? null : pickCyclic(customers, index).id,
    username,
    password,
    phone,
    nickName,
    type,
    roleIds: defaultRoleIds(type),
    /** Code of the user's skill level. */
    userLevelId: null as string | number | null,
    /** Whether customers can send messages to the user. */
    isCustomer: false,
    customerServiceId: `contact-${username}`,
    email: `${username}@example.com`,
    avatar: samplePicturePath(`face-${(index % 6) + 1}`),
    tenantId: tenant_id,
    shopId: pickCyclic(shops, places[0]!).id,
    shopIds: places.map((place) => pickCyclic(shops, place).id),
    thirdSession: `session-${username}`,
    closed: false,
    createTime: timeDaysAgo(400, 0),
  }))
}

export type User = ReturnType<typeof sampleUsers>[number]

/** Returns the default fields of a new user. */
export const newUserFields = ({
  username,
  type,
  shopId,
  tenantId,
}: Pick<User, 'username' | 'type' | 'shopId' | 'tenantId'>) => ({
  username,
  type,
  tenantId,
  shopId,
  shopIds: [shopId],
  userId: null,
  roleIds: defaultRoleIds(type),
  userLevelId: null,
  isCustomer: false,
  customerServiceId: '',
  email: '',
  avatar: '',
  thirdSession: `session-${username}`,
  closed: false,
})

export const sessionEndpoints: EndpointGroup = (api, store) => {
  const { access, customers, settings, shops, users } = store
  queueMicrotask(() => {
    // `users.add` isn't used, because it would create other user ids at each restart, and the users would be signed out.
    for (const user of sampleUsers(settings, shops.rows, customers.rows, lateAccounts, 'newcomer'))
      users.rows.push({ ...user, userId: null })
  })
  const smsCodeByPhone = new Map<string, string>()
  const captchaByRandomKey = new Map<string, string>()

  function decrypt(password: string): string | undefined {
    const decipher = createDecipheriv('aes-128-cbc', settings.securityKey, settings.securityKey)
    try {
      return decipher.update(password, 'base64', 'utf8') + decipher.final('utf8')
    } catch {
      return undefined
    }
  }

  const userWith = (field: 'username' | 'phone', value = '') =>
    users.rows.find((user) => user[field] === value && !user.closed)

  api.open.post('/auth/oauth/token', ({ query }) => {
    if (query.grant_type === 'refresh_token') return Response.json(access.renew(query.refresh_token))
    if (query.code && query.code !== captchaByRandomKey.get(query.randomStr ?? '')) refuse('图形验证码错误')
    const user = userWith('username', query.username)
    if (!user || user.password !== decrypt(query.password ?? '')) return refuse('用户名或密码错误')
    return Response.json(access.signIn(user))
  })

  api.public.get('/code', ({ query }) => {
    const code = String(randomInt(1000, 10_000))
    captchaByRandomKey.set(query.randomStr ?? '', code)
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 40"><text x="60" y="29" font-size="26" text-anchor="middle" letter-spacing="6">${code}</text></svg>`
    return new Response(drawing, { headers: { 'content-type': 'image/svg+xml' } })
  })

  api.open.put('/upms/phone/code', ({ query }) => void smsCodeByPhone.set(query.phone ?? '', smsCode))

  /** Sends an SMS to a phone number. Without a `templateCode`, the SMS contains a verification code for a new account. */
  api.open.post<{ phone?: string; templateCode?: string }>('/upms/phone/sendMsg', ({ body }) => {
    if (!/^1\d{10}$/.test(body.phone ?? '')) refuse('手机号码格式错误')
    if (body.templateCode === '') refuse('短信模板不存在')
    if (body.templateCode === settings.pickUpNotice?.templateCode) markOrdersReadyForPickUp(store, body.phone)
  })

  api.open.post('/auth/phone/token/sms', ({ query: { phone = '', code } }) => {
    if (!code || smsCodeByPhone.get(phone) !== code) refuse('验证码错误或已过期', 401)
    smsCodeByPhone.delete(phone)
    return Response.json(access.signIn(userWith('phone', phone) ?? refuse('登录账号不存在', 401)))
  })

  /** Returns 1 if an account with this phone number exists, otherwise 0. */
  api.open.get('/upms/user/count', ({ query }) => (userWith('phone', query.phone) ? 1 : 0))

  api.delete('/auth/token/logout', ({ request }) => access.signOut(request))

  api.get('/mall/userinfo/heartbeat/:id', ({ user, params }) => {
    if (user.id !== params.id) refuse('只能上报自己的状态')
  })

  // Closes the user's account. The token stays valid until the app signs out with a separate request.
  api.post('/auth/token/close', ({ user }) => void (user.closed = true))

  api.get('/upms/user/info', ({ user }) => {
    const sysUser = { ...user, password: undefined, closed: undefined, shopIds: undefined }
    return { sysUser, permissions: permissionsOfRoles(user.roleIds) }
  })
}
