import { Hono } from 'hono'
import { expect, test } from 'vitest'
import { createEndpointRegistrars } from './api.ts'
import { createSandbox } from './app.ts'
import type { Fields } from './framework/createTable.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { toTextForSigning, sortedSignature, signatureInGivenOrder } from './signatures.ts'
import { createStore } from './store.ts'

const settings = defaultSettings() as unknown as Settings
const { tenant_id, signingKey, packageSigningKey, utilityKey, clientCredential } = settings
const { access, orders, shops, userCards, users } = createStore(settings)
const [admin, owner] = users.rows as [(typeof users.rows)[0], (typeof users.rows)[0]]
const user_token = access.signIn(owner).access_token

const main = (fields: Fields) => ({ ...fields, sign: sortedSignature(fields, signingKey) })
const packaged = (fields: Fields) => ({ ...fields, sign: sortedSignature(fields, packageSigningKey) })
const utility = (fields: Fields) => ({
  ...fields,
  sign: signatureInGivenOrder(fields, tenant_id, utilityKey),
})
const form = (fields: Fields) => new URLSearchParams(fields as Record<string, string>)
const json = (fields: Fields): RequestInit => ({ method: 'POST', body: JSON.stringify(fields) })

const scripts = new Hono()
const { script } = createEndpointRegistrars(scripts, access)
const answer = ({ user }: { user?: { id: string } }) => ({ id: user?.id, ids: [user?.id], text: '1' })
for (const method of ['Appoint.list', 'OrderMatching.list', 'Wagonplan.list']) script(method, answer)

const fields = { tenant_id, name: '小桥 美术&书法', ids: ['b', 'a'], method: 'appoint.list' }
const php = '/php/router/rest'

test.each<[what: string, asks: string | undefined, path: string, init?: RequestInit]>([
  ['a signature by the main key', owner.id, php, json(main({ ...fields, user_token }))],
  ['a signature by the package key', owner.id, php, json(packaged({ ...fields, user_id: owner.id }))],
  ['a signature but no user', undefined, php, json(packaged(fields))],
  [
    'a signature by the tenant key and a mall session',
    admin.id,
    php,
    json(utility({ ...fields, user_token: admin.thirdSession })),
  ],
  [
    'a signature by the tenant key and a consumer account',
    owner.id,
    php,
    json(utility({ ...fields, user_id: owner.userId })),
  ],
  [
    'form data as its body',
    undefined,
    '/ship/router/rest',
    {
      method: 'POST',
      body: form(utility({ ...fields, method: 'Wagonplan.list' })),
    },
  ],
  ['all fields in the URL', owner.id, `${php}?${form(main({ ...fields, user_token }))}`],
  ['a list sent as several fields', undefined, `${php}?${form({ ...packaged(fields), ids: 'b' })}&ids=a`],
  [
    'an object in the URL',
    undefined,
    `${php}?${form({ ...utility({ ...fields, params: {} }), params: '{"a":1}' })}`,
  ],
  [
    'an unsigned method name',
    undefined,
    `/php/router/service?method=appoint.list&${form(packaged({ tenant_id }))}`,
  ],
  [
    'a bearer token',
    owner.id,
    `${php}?${form(fields)}`,
    { headers: { authorization: `Bearer ${user_token}` } },
  ],
  [
    "the app's own credential",
    undefined,
    php,
    { ...json(fields), headers: { authorization: `Basic ${clientCredential}` } },
  ],
])('accepts a request about bookings, courses or deliveries with %s', async (_, asks, path, init) => {
  const text = await (await scripts.request(path, init)).text()
  const found = asks ? `"id":${asks},"ids":[${asks}],"text":"1"` : '"ids":[null],"text":"1"'
  expect(text).toBe(`{"code":0,"message":"","msg":"","data":{${found}}}`)
})

test.each<[what: string, message: string, path: string, init: RequestInit]>([
  ['a changed field', '签名错误', php, json({ ...main({ ...fields, user_token }), name: '小桥' })],
  ['a signature by the main key but no login', '签名错误', php, json(main({ ...fields, user_token: 'abc' }))],
  ['its fields in the wrong order', '签名错误', php, json({ method: '', ...utility(fields) })],
  ['no signature', '签名错误', php, json(fields)],
  ['an invalid token', '签名错误', php, { ...json(fields), headers: { authorization: 'Bearer a.b' } }],
  ['no tenant', '租户不存在或无权访问', php, json(packaged({ ...fields, tenant_id: undefined }))],
  ['another tenant', '租户不存在或无权访问', php, json(packaged({ ...fields, tenant_id: '1' }))],
  [
    'the URL path of another service',
    'OrderMatching.list 请使用 /work/',
    php,
    json(packaged({ ...fields, method: 'OrderMatching.list' })),
  ],
  ['an unknown method', 'a.b 不存在', php, json(packaged({ ...fields, method: 'a.b' }))],
])('refuses a request about bookings, courses or work orders with %s', async (_, message, path, init) => {
  const reply = await scripts.request(path, init)
  expect(reply.status).toBe(200)
  expect(await reply.json()).toMatchObject({ code: 1, message, data: null })
})

const sandbox = createSandbox()
const ask = async (path: string, init?: RequestInit) => (await sandbox.request(path, init)).json()

test("subtracts each print from the shop's quota, and refuses prints when the quota is used up", async () => {
  const node = (action: string, fields: Fields) => {
    const all = { tenant_id, shop: { name: '城南鲜果' }, ...fields }
    const sign = sortedSignature(all, signingKey, toTextForSigning)
    return ask(`/node/rest/zuka/storePrint/${action}`, json({ ...all, sign }))
  }
  const shop = { store_id: shops.rows[0]!.id }
  const left = async () => (await node('getOne', shop)).data.data.available_times
  for (let times = await left(); times > 0; times--) {
    expect(await left()).toBe(times)
    expect(await node('cancelPrintTime', shop)).toMatchObject({ status: 0 })
  }
  expect(await left()).toBe(0)
  expect(await node('cancelPrintTime', shop)).toMatchObject({ status: -1, message: '打印次数已用完' })

  expect(await node('cancelAfterVerification', { code: 'a' })).toMatchObject({ status: 0 })
  expect(await node('cancelAfterVerification', { code: 'a' })).toMatchObject({ status: -1 })
  expect(await ask('/node/rest/zuka/storePrint/getOne', json(main({ tenant_id, shop })))).toMatchObject({
    status: -1,
    message: '签名错误',
  })
})

test('refuses a request to the legacy back end if a signed field was changed', async () => {
  const legacy = async (action: string) => {
    const headers = { storeid: tenant_id }
    return JSON.parse((await ask(`/newapi/index.php?${action}`, { headers })).resulet)
  }
  const search = form({
    ...utility({ user_id: owner.userId, newSas: 1, t: 1797906000000 }),
    store_id: tenant_id,
  })
  expect(await legacy(`app=coin&act=my_coin&${search}`)).toMatchObject({
    status: 0,
    data: { memberNowCoin: expect.anything() },
  })
  search.set('user_id', '')
  expect(await legacy(`app=coin&act=my_coin&${search}`)).toMatchObject({
    status: 1,
    msg: '签名错误',
  })
})

test('refuses requests to the mall without a tenant, and to the map service without a key', async () => {
  const card = userCards.rows.find((one) => one.cardType === 1 && one.consumPrice > 4000)!
  const site = { headers: { site: tenant_id, uid: owner.id } }
  const asset = `/das/admin/asset/history/${card.userId}/${card.id}?valueType=2&page=`
  expect((await ask(`/das/admin/asset/${card.userId}/info/${card.id}`, site)).data.current).toBe(
    100 * card.remainAmount,
  )
  const [first, second] = [await ask(`${asset}1`, site), await ask(`${asset}2`, site)]
  expect(first.data.records).toHaveLength(20)
  expect(first.data.count).toBeGreaterThan(20)
  expect(second.data.records[0].current).toBeGreaterThan(first.data.records[19].current)
  expect(await ask('/dis/admin/rule/rules')).toMatchObject({ code: 1, msg: '租户不存在或无权访问' })

  const mall = { headers: { 'tenant-id': tenant_id } }
  const { userId } = users.rows.find((one) => one.username === 'coach')!
  const bank = { userId, belongBank: '招商银行', cardNum: '6214830000000000001' }
  const save = (path: string, body: Fields) => ask(path, { ...json(body), ...mall })
  expect(await save('/mallapi/user/bank/card', bank)).toMatchObject({ code: 1, msg: '请先进行实名认证' })
  await save('/mallapi/userinfo/real/name/authentication', {
    realName: '沈国强',
    idCard: '320501198001010011',
  })
  expect(await save('/mallapi/user/bank/card', bank)).toMatchObject({ code: 0 })
  expect((await ask(`/mallapi/user/bank/card?userId=${userId}`, mall)).data).toEqual({
    ...bank,
    openAccountUser: '沈国强',
  })
  expect(await ask('/mallapi/invest/option/list')).toMatchObject({ code: 1 })

  const driver = (order_sn: string) =>
    ask(`/dispatch/api/external/getMotormanInfo?order_sn=${order_sn}`, {
      headers: { authorization: `Bearer ${user_token}` },
    })
  const delivered = orders.rows.find((order) => order.deliveryOrderSn)!
  expect(JSON.parse((await driver(delivered.deliveryOrderSn)).resulet)).toMatchObject({
    status: 0,
    data: { phone: '13800000005' },
  })
  expect(JSON.parse((await driver('')).resulet)).toMatchObject({ status: 1 })

  const place = (key: string) => ask(`/map/ws/geocoder/v1/?location=31.2983,120.6348&get_poi=0&key=${key}`)
  expect(await place(settings.map_global_key)).toMatchObject({
    status: 0,
    result: { address: '江苏省苏州市姑苏区十全街615号', address_component: { street: '十全街' } },
  })
  expect(await place('')).toMatchObject({ status: 311 })
})
