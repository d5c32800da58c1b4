import { beforeEach, expect, test, vi } from 'vitest'
import { dialogState } from './dialogs'
import { Cancellation } from './failure'
import { showPermissionSpecification } from './permissions'

const phone = vi.hoisted(() => ({ platform: 'android', camera: 'prompt' }))
vi.mock('./system', () => phone)
vi.mock('@capacitor/camera', () => ({
  Camera: { checkPermissions: async () => ({ camera: phone.camera, photos: 'granted' }) },
}))

vi.mock('@capacitor/core', () => ({
  registerPlugin: () => ({ checkPermissions: async () => ({ microphone: 'granted' }) }),
}))

beforeEach(() => void Object.assign(phone, { platform: 'android', camera: 'prompt' }))

const explain = (permission?: 'CAMERA' | 'GALLERY' | 'RECORD') =>
  showPermissionSpecification('获取权限', 'App需要使用相机', permission)

test.each([
  ['the user has already allowed the camera', { camera: 'granted' }, 'CAMERA'],
  ['the user has already allowed the microphone', {}, 'RECORD'],
  ['the album needs no permission', {}, 'GALLERY'],
  ['an iPhone shows the reason itself', { platform: 'ios' }, 'CAMERA'],
] as const)("doesn't explain a permission if %s", async (_, fields, permission) => {
  Object.assign(phone, fields)
  await explain(permission)
  expect(dialogState.modals).toEqual([])
})

test.each(['CAMERA', undefined] as const)(
  'explains to the user why the app needs a permission (%s)',
  async (permission) => {
    for (const answer of [true, false]) {
      const outcome = explain(permission).then(
        () => true,
        (error) => !(error instanceof Cancellation),
      )
      await vi.waitFor(() => expect(dialogState.modals[0]?.question).toMatchObject({ title: '获取权限' }))
      dialogState.modals[0]!.answer(answer)
      expect(await outcome).toBe(answer)
    }
  },
)
