/*
 * Checks which profile `syncUserInfo` passes to the chat service. `shown` stores a changed user,
 * runs the sync against a messenger that only records `updateMyProfile`, and returns the recorded
 * profile, or undefined if none was sent. The tenant is switched through the shared `tenant`
 * object, which the mocked `isAppOf` reads at each call.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import type { SysUser } from '@/store/service'
import { startBackEnd } from '../../../../tests/backend'
import type { Messenger } from './messenger'

/**
 * Vitest moves `vi.mock` above the imports, so an object that its factory uses has to be created
 * in `vi.hoisted`.
 */
const tenant = vi.hoisted(() => ({ letsVehicles: false }))
vi.mock('@/config', async (original) => ({
  ...(await original<object>()),
  isAppOf: (name: string) => name === 'leaseTenantId' && tenant.letsVehicles,
}))

const back = startBackEnd()
let user: SysUser
beforeAll(async () => void (user = await back.signIn('owner')))

/** Returns the profile that the chat service receives for the signed-in user. */
async function shown(changes: Partial<SysUser>, letsVehicles = false) {
  const { saveUserInfo } = await import('@/store/service')
  const { syncUserInfo } = await import('./syncUserInfo')
  tenant.letsVehicles = letsVehicles
  saveUserInfo({ ...user, ...changes })
  const updateMyProfile = vi.fn<Messenger['updateMyProfile']>(async () => undefined)
  await syncUserInfo({ updateMyProfile } as Partial<Messenger> as Messenger)
  return updateMyProfile.mock.lastCall?.[0]
}

test("shows the user's name in chats, or the account name if the user has no name", async () => {
  const { avatar, username } = user
  expect(await shown({ nickName: '小林' })).toEqual({ nick: '小林', avatar })
  expect(await shown({ nickName: '' })).toEqual({ nick: username, avatar })
})

test("shows the shop's name and picture instead of the user's in chats of the vehicle rental company", async () => {
  const { shopId } = user
  const { shopInfoGet } = await import('@/api/shopInfo')
  const { name, imgUrl } = (await shopInfoGet(shopId!)).data
  expect(await shown({}, true)).toEqual({ nick: name, avatar: imgUrl, location: shopId })
  const { config } = await import('@/config')
  // Without a shop id no shop is requested: the name stays empty and the app's logo replaces the
  // picture.
  expect(await shown({ shopId: '' }, true)).toEqual({ nick: '', avatar: config.logoUrl, location: '' })
  // From here on the shop request fails, so building the profile throws and `updateMyProfile`
  // isn't called. The successful cases therefore have to come first.
  back.answer = ({ url }) => (url.includes('/shopinfo/') ? new Response('', { status: 500 }) : undefined)
  expect(await shown({}, true)).toBeUndefined()
})
