/*
 * Tests the local back end by passing requests straight to the app object, without a network port.
 * Each test gets a new back end, so records, passwords and tokens that one test changes don't
 * reach the next. Most tests sign in first, turn the token into a request header and then send
 * JSON through a shared helper. The upload test sends its requests directly, because its bodies
 * and answers aren't all JSON.
 */
import { createCipheriv } from 'node:crypto'
import { beforeEach, expect, test } from 'vitest'
import { type Account, accounts, smsCode } from './accounts.ts'
import { createSandbox } from './app.ts'

const settings = {
  tenant_id: '1465120394857263104',
  securityKey: '2026122220261222',
  clientCredential: btoa('app:test'),
}
/**
 * Identifies the app but no user. It is enough to request tokens and SMS codes, while
 * `/mall/shopinfo/page` answers it with 401.
 */
const app = { authorization: `Basic ${settings.clientCredential}` }

let sandbox: ReturnType<typeof createSandbox>
beforeEach(() => void (sandbox = createSandbox(settings)))

async function ask(method: string, path: string, headers: Record<string, string>, body?: object) {
  const answer = await sandbox.request(path, {
    method,
    headers: { 'content-type': 'application/json', ...headers },
    body: body && JSON.stringify(body),
  })
  // Parses error responses too, so a path that answers with anything but JSON makes the test fail
  // here.
  return { status: answer.status, body: await answer.json() }
}

async function signIn({ username, password } = accounts[0]!) {
  // AES-128 needs a key and an initialization vector of 16 bytes each. The 16 characters of
  // `securityKey` serve as both, so a key of another length makes this call throw.
  const cipher = createCipheriv('aes-128-cbc', settings.securityKey, settings.securityKey)
  // Base64 text can contain `+`, which a query string reads as a space, so the text must be
  // percent-encoded before it goes into the URL.
  const secret = encodeURIComponent(cipher.update(password, 'utf8', 'base64') + cipher.final('base64'))
  const form = `username=${username}&password=${secret}&randomStr=a&code=&grant_type=password&scope=server`
  return (await ask('POST', `/auth/oauth/token?${form}`, app)).body
}

const bearer = (token: { access_token: string }) => ({ authorization: `Bearer ${token.access_token}` })

test('all sample accounts can sign in by password and by SMS code', async () => {
  for (const account of accounts) {
    const token = await signIn(account)
    const { body } = await ask('GET', '/upms/user/info', bearer(token))
    expect(body.data.sysUser).toMatchObject({
      id: token.id,
      type: account.type,
      tenantId: settings.tenant_id,
    })

    // The code must be requested before each sign-in by SMS. The first sign-in uses it up, so the
    // same request gets 401 the second time.
    await ask('PUT', `/upms/phone/code?phone=${account.phone}&type=1`, app)
    const byCode = `/auth/phone/token/sms?phone=${account.phone}&code=${smsCode}&grant_type=sms_login`
    expect((await ask('POST', byCode, app)).body.id).toBe(token.id)
    expect((await ask('POST', byCode, app)).status).toBe(401)
  }
  expect(await signIn({ ...accounts[0]!, password: 'wrong' })).toMatchObject({
    code: 1,
    msg: '用户名或密码错误',
  })
})

test("changes the login password of a shop's owner when the shop's password is changed", async () => {
  // Relies on the order of the sample accounts: the second one must own the shop that comes first
  // in the admin's list.
  const [admin, owner] = accounts as [Account, Account]
  const user = bearer(await signIn(admin))
  const shop = (await ask('GET', '/mall/shopinfo/appList', user)).body.data[0]
  await ask('PUT', '/mall/shopinfo', user, { ...shop, password: 'Iris-2026' })
  expect(await signIn(owner)).toMatchObject({ msg: '用户名或密码错误' })
  expect(await signIn({ ...owner, password: 'Iris-2026' })).toHaveProperty('access_token')
  // The admin made the change, so this makes sure that the new password went to the owner's
  // account and not to the account that sent the request.
  expect(await signIn(admin)).toHaveProperty('access_token')
  expect((await ask('GET', `/mall/shopinfo/${shop.id}`, user)).body.data).not.toHaveProperty('password')
})

test('accepts each refresh token only once, and no token after the user has signed out', async () => {
  const { refresh_token } = await signIn()
  // Sends the same refresh token on every call. The first call uses it up, and the second must
  // fail.
  const renew = () =>
    ask('POST', `/auth/oauth/token?refresh_token=${refresh_token}&grant_type=refresh_token`, app)
  const renewed = bearer((await renew()).body)
  expect((await renew()).status).toBe(401)
  expect((await ask('DELETE', '/auth/token/logout', renewed)).status).toBe(200)
  expect((await ask('GET', '/upms/user/info', renewed)).status).toBe(401)
})

test('refuses requests without a valid login token or tenant', async () => {
  const user = bearer(await signIn())
  // The 401 cases have no login, only the app's credential, or a token with one extra character. A
  // valid token with another tenant gets 403, and an unknown path gets 404 only because the user
  // is signed in.
  const cases: [status: number, path: string, headers: Record<string, string>][] = [
    [200, '/mall/shopinfo/page', { ...user, 'tenant-id': settings.tenant_id }],
    [401, '/mall/shopinfo/page', {}],
    [401, '/mall/shopinfo/page', app],
    [401, '/mall/shopinfo/page', { authorization: `${user.authorization}x` }],
    [403, '/mall/shopinfo/page', { ...user, tenant_id: '1' }],
    [404, '/mall/nothing', user],
  ]
  for (const [status, path, headers] of cases) {
    const answer = await ask('GET', path, headers)
    // A successful response has an empty `msg`, and a refusal must have at least one character in
    // it.
    expect(answer).toMatchObject({ status, body: { msg: status === 200 ? '' : expect.stringMatching(/./) } })
  }
  expect((await ask('POST', '/auth/oauth/token', { authorization: 'Basic eA==' })).status).toBe(401)
})

test('filters and sorts a list of goods, and returns it page by page', async () => {
  const user = bearer(await signIn())
  const list = async (query: string) => (await ask('GET', `/mall/goodsspu/page?${query}`, user)).body.data
  const shopId = (await ask('GET', '/mall/shopinfo/appList', user)).body.data[0].id

  const first = await list(`current=1&size=10&descs=create_time&shopId=${shopId}&shelf=1&goodsType=1&name=`)
  const second = await list(`current=2&size=10&descs=create_time&shopId=${shopId}&shelf=1&goodsType=1&name=`)
  // Without more than 10 matches, the second page would be empty and the check of the order across
  // pages would prove nothing.
  expect(first.total).toBeGreaterThan(10)
  // With 14 matches the second page holds 4 records; from 20 matches on it is full with 10.
  expect(second.records).toHaveLength(Math.min(10, first.total - 10))
  const times = [...first.records, ...second.records].map((goods) => goods.createTime)
  expect(times).toEqual([...times].sort().reverse())

  const written = {
    name: '测试用 100% 橙汁',
    shopId,
    shelf: 1,
    skus: [{ salesPrice: '12.5' }, { salesPrice: '9' }],
  }
  const { id } = (await ask('POST', '/mall/goodsspu', user, written)).body.data
  expect(id).toMatch(/^\d{19}$/)
  await ask('PUT', '/mall/goodsspu', user, { ...written, id, shelf: 0 })
  // The `%` in the name must be encoded, or the query would be malformed. The goods are found
  // although their shop isn't -1, so this value doesn't limit the list to a shop.
  const found = await list(`name=${encodeURIComponent('100%')}&shopId=-1`)
  // The array must match in length too, so exactly one record may be found. Its lowest and highest
  // price come from the two `skus`, as numbers although they were sent as text.
  expect(found.records).toMatchObject([{ id, name: written.name, shelf: 0, priceDown: 9, priceUp: 12.5 }])
  await ask('DELETE', `/mall/goodsspu/${id}`, user)
  expect((await ask('GET', `/mall/goodsspu/${id}`, user)).body).toMatchObject({ code: 1 })
})

test('lets users change only the records of their own shops', async () => {
  const as = async (username: string) =>
    bearer(await signIn(accounts.find((account) => account.username === username)))
  const [owner, salon, admin] = [await as('owner'), await as('salon'), await as('admin')]
  const first = async (path: string) => (await ask('GET', path, owner)).body.data.records[0]
  const shopId = (await ask('GET', '/mall/shopinfo/appList', owner)).body.data[0].id
  const goods = await first(`/mall/goodsspu/page?shopId=${shopId}`)
  const keeper = await first(`/upms/shopuser/page?shopId=${shopId}`)
  const newKeeper = { username: 'second', password: '123456', nickName: '二店主', type: '2', shopId }
  const refused = { code: 1, msg: '没有该门店的权限' }
  // The order matters, because the admin really carries out each change: the goods are renamed
  // before they are deleted. `JSON.stringify` drops the undefined `id`, so the copied goods are
  // sent without one.
  const changes: [method: string, path: string, body?: object][] = [
    ['PUT', '/upms/shopuser', { ...keeper, phone: '13912345678' }],
    ['POST', '/upms/shopuser', { ...newKeeper, phone: '13912345679' }],
    ['PUT', '/mall/shopinfo/enable', { id: shopId, enable: '1' }],
    ['POST', '/mall/goodsspu', { ...goods, id: undefined }],
    ['PUT', '/mall/goodsspu', { ...goods, name: '已改名' }],
    ['DELETE', `/mall/goodsspu/${goods.id}`],
    ['PUT', '/mall/shopinfo/enable', { id: shopId, enable: 0 }],
  ]
  for (const [method, path, body] of changes) {
    // The salon's user tries first and must be refused. The admin then sends the same request
    // successfully, which shows that the refusal was due to the user and not to a faulty request.
    expect((await ask(method, path, salon, body)).body).toMatchObject(refused)
    expect((await ask(method, path, admin, body)).body).toMatchObject({ code: 0 })
  }
})

test("lists only the devices of the user's own shop", async () => {
  const as = async (username: string) => {
    const token = bearer(await signIn(accounts.find((account) => account.username === username)))
    const [shop] = (await ask('GET', '/mall/shopinfo/appList', token)).body.data
    return { ...token, 'shop-id': shop.id }
  }
  const [owner, salon] = [await as('owner'), await as('salon')]
  await ask('POST', '/qv/devices/add', salon, { deviceId: 'LOCK-1', name: '车锁', productId: 58 })
  // The large page size keeps a device from hiding on a later page, where the check that the owner
  // doesn't see it would pass wrongly.
  const devicesOf = async (who: typeof owner): Promise<string[]> =>
    (await ask('GET', '/qv/devices/list?size=1000', who)).body.data.records.map(
      ({ deviceId }: { deviceId: string }) => deviceId,
    )
  expect(await devicesOf(salon)).toEqual(['LOCK-1'])
  expect(await devicesOf(owner)).not.toContain('LOCK-1')
})

test('returns an uploaded picture unchanged, even if it was uploaded without a login', async () => {
  // Bytes such as 137 and 255 aren't valid UTF-8 here, so a back end that handled the upload as
  // text would change them.
  const picture = new File([new Uint8Array([137, 80, 78, 71, 0, 255])], '照片.png', { type: 'image/png' })
  const body = new FormData()
  body.append('file', picture)
  const user = bearer(await signIn())
  for (const [path, headers] of [
    ['/upms/file/upload?fileType=image&dir=user/', user],
    [`/upms/file/upload/open?fileType=image&dir=user&tenantId=${settings.tenant_id}`, {}],
  ] as const) {
    // No content type is set, because the request derives it from the `FormData`, including the
    // boundary between the parts. The second path names the tenant in its URL and sends no login.
    const { link } = await (await sandbox.request(path, { method: 'POST', headers, body })).json()
    const served = await sandbox.request(link)
    expect(served.headers.get('content-type')).toBe('image/png')
    expect(await served.arrayBuffer()).toEqual(await picture.arrayBuffer())
  }
})
