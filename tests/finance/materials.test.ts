import { inject, test } from 'vitest'
import { accounts } from '../../sandbox/accounts.ts'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const owner = accounts.find(({ username }) => username === 'owner')!

test('finds promotion material by category and author, and copies it with its pictures', async () => {
  const { page, shown, rows, tab, press, field, expectToast } = userActions(
    await openApp(`${inject('app')}/#/assetPackage/pages/materialStore/materialStore`, {
      stored: await loginStorageOf('owner'),
      expected: /404/,
    }),
  )
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  const saved: string[] = []
  page.on('download', (file) => saved.push(file.suggestedFilename()))

  await tab('好物推荐')
  await expect(rows.first()).toContainText('烟台红富士')
  await expect(rows).toHaveCount(15)
  await field('输入用户名进行搜索').fill(owner.nickName)
  await press('搜索')
  await expect(rows).toHaveCount(5)
  await rows.first().getByRole('heading').click()

  await expect(shown.getByRole('heading', { name: '烟台红富士，坏果包赔' })).toBeVisible()
  await press('保存素材')
  await expectToast('复制成功')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    '烟台红富士，坏果包赔<p>脆甜多汁，产地直发。<br>收到有坏果，拍照就退。</p>',
  )
  await expect.poll(() => saved).toEqual(['素材1.svg', '素材2.svg', '素材3.svg'])

  await page.route('**/pictures/grapes.svg', (route) => route.fulfill({ status: 404 }))
  await press('保存素材')
  await expectToast('有图片未能下载')
})
