/*
 * Runs the menu, tool and mini program requests against the back end that `startBackEnd` provides.
 * Each test signs in before its first request, because the replies depend on the user. The tests
 * share the module through `api`, which `beforeAll` fills.
 */
import { beforeAll, expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

/**
 * This imports only the type. A static import of the module would be evaluated before
 * `startBackEnd` is called.
 */
let api: typeof import('./upms')
beforeAll(async () => void (api = await import('./upms')))

test('stores the chosen workbench tools in order and separately for each user', async () => {
  const { getToolPermission, setShopCommon } = await import('@/areas/shop/api/commonTools')
  const chosen = async () => (await api.getShopCommon({ current: 1, size: 20 })).data.records
  await back.signIn('clerk')
  // The clerk's tools are read before the owner saves anything, so that the last step can show
  // that they didn't change.
  const others = await chosen()

  await back.signIn('owner')
  const tools = (await getToolPermission()).data.flatMap(({ children }) => children)
  // The request lists the last tool first, with `stor` 2, and the first tool second, with `stor`
  // 1. The reply must therefore be in the reverse order of the request, which proves that `stor`
  // counts.
  const [one, another] = [tools.at(-1)!, tools[0]!]
  const choice = [
    { menuId: one.id, stor: 2 },
    { menuId: another.id, stor: 1 },
  ]
  expect(await setShopCommon(choice)).toMatchObject({ code: 0 })
  expect(await chosen()).toMatchObject([
    { id: another.id, name: another.label, sort: 1 },
    { id: one.id, name: one.label, sort: 2 },
  ])
  expect(await setShopCommon([])).toMatchObject({ code: 0 })
  expect(await chosen()).toEqual([])
  expect(await setShopCommon([{ menuId: '1', stor: 1 }])).toMatchObject({ code: 1 })

  await back.signIn('clerk')
  expect(await chosen()).toEqual(others)
})

test('returns different workbench tools for agents and for charging sites', async () => {
  const namesFor = async (username: string) => {
    await back.signIn(username)
    const mall = (await api.GetMenu()).data.find(({ path }) => path === '/mall')!
    return mall.children!.map(({ name }) => name)
  }
  expect(await namesFor('agent')).toEqual(expect.arrayContaining(['商品管理', '学习资料']))
  expect(await namesFor('site')).toEqual(expect.arrayContaining(['充电订单', '学习资料']))
  expect(await namesFor('site')).not.toContain('商品管理')
})

test("finds a mini program by the id in the tenant's settings", async () => {
  await back.signIn('owner')
  const { bindMpAppId } = (await api.getSysconfigObj({ key: 'myzone' })).data!
  expect((await api.getWxApp({ id: bindMpAppId! })).data.records).toMatchObject([
    { id: bindMpAppId, guideSubscribeLink: expect.stringMatching(/^http/) },
  ])
  const all = { current: 1, size: 20, descs: 'create_time', appType: 1 } as const
  expect((await api.getWxApp(all)).data.records).toContainEqual(expect.objectContaining({ appMode: 2 }))
})
