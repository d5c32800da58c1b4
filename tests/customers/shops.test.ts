import { inject, test } from 'vitest'
import { expect, openApp, phone, signedIn } from '../phone'

phone()

test('an administrator looks for a shop and goes on working on it', async () => {
  const page = await openApp(inject('app'), { stored: await signedIn('admin') })
  await page.getByRole('button', { name: '城南鲜果' }).click()
  const shops = page.locator('.list .cust')
  await shops.filter({ hasText: '阿婆家常菜馆' }).waitFor()
  await page.getByPlaceholder('请输入店铺名称').fill('美发')
  await page.getByRole('button', { name: '搜索' }).click()
  await shops.filter({ hasText: '阿婆家常菜馆' }).waitFor({ state: 'detached' })

  await shops.click()
  await page.getByText('切换门店成功').waitFor()
  await page.getByRole('button', { name: '素颜坊美容美发沙龙（观前街店）' }).waitFor()
  await page.getByRole('heading', { name: '首页' }).waitFor()
  expect(await page.evaluate(() => JSON.parse(localStorage.shopId))).toMatchObject({
    name: '素颜坊美容美发沙龙（观前街店）',
    shopIndustry: '2',
  })
})

test('whoever has several shops can see them as one', async () => {
  const stored = await signedIn('driver')
  const page = await openApp(inject('app'), { stored })
  await page.getByRole('button', { name: '城南鲜果' }).click()
  await page.getByRole('button', { name: '代理商看板' }).click()
  await page.getByRole('button', { name: '代理商', exact: true }).waitFor()
  const { name, id, ids } = await page.evaluate(() => JSON.parse(localStorage.shopId))
  expect({ name, id }).toEqual({ name: '代理商', id: JSON.parse(stored.CLOUD_USER_KEY!).shopId })
  expect(ids).toMatch(new RegExp(`^${id},\\d{19}$`))
})
