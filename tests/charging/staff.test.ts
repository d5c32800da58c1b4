/*
 * Opens the staff page with the stored login of `site` and operates it through its visible labels,
 * so a changed label breaks the step that uses it. Both tests start from a fresh page through
 * `openStaff`. One goes through validation, option sheets and submission, the other through a
 * download.
 */
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const openStaff = async () =>
  userActions(
    await openApp(`${inject('app')}/#/devicePackage/pages/staff/index`, {
      stored: await loginStorageOf('site'),
    }),
  )

test('checks the form for a new employee without storing the entered password on the phone', async () => {
  const { page, shown, press, fill } = await openStaff()
  const row = (name: string) => shown.getByRole('button', { name })
  await press('添加员工')
  await choosePictures(row('点击上传头像'), 'face')
  await expect(shown.locator('img.face')).toHaveAttribute('src', /^http/)
  await press('添加员工')
  await expect(shown.getByRole('alert')).toHaveText([
    '请输入用户昵称',
    '请设置密码',
    '请确认密码',
    '请输入手机号码',
    '请选择部门角色',
  ])

  await fill({
    用户昵称: '许诺',
    登录密码: 'Peach & 50%',
    确认密码: 'Plum & 50%',
    用户手机: '13900000012',
  })
  await row('账户状态').click()
  await pickInSheet(page, '待审核')
  await expect(row('账户状态')).toContainText('待审核')
  await row('部门角色').click()
  await pickInSheet(page, '部门2')
  // The two entries differ but share `50%`, so one pattern finds either of them in both storages.
  // The check has to run before submission, while the form still holds the entries.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))).not.toMatch(/50%/)
  await press('添加员工')
  await expect(shown.getByRole('heading', { name: '员工管理' })).toBeVisible()
})

test('saves the invitation code for new staff as a picture', async () => {
  const { page, press } = await openStaff()
  await press('二维码邀请')
  // The wait begins before the press, because the event of a fast download could otherwise pass
  // unnoticed.
  const saving = page.waitForEvent('download')
  await press('保存二维码')
  expect((await saving).suggestedFilename()).toBe('员工邀请二维码.png')
  await page.getByRole('status').getByText('保存成功').waitFor()
})
