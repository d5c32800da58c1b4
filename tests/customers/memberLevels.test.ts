import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, pickInSheet, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

const openAt = async (route: string) =>
  openApp(`${inject('app')}/#/adminPackage/pages/memberLevel/${route}`, {
    stored: await loginStorageOf('owner'),
  })

const button = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true })
const field = (page: Page, name: string) => topPage(page).getByRole('textbox', { name, exact: true })
const choice = (page: Page, name: string) => topPage(page).getByRole('radio', { name, exact: true })
const levelNamed = (page: Page, name: string) => topPage(page).locator('.list > li').filter({ hasText: name })

async function addCoupon(page: Page, name: string, row = 0) {
  await button(page, '请选择优惠券').nth(row).click()
  await pickInSheet(page, name)
}

async function saveAndReadRequest(page: Page, method: 'POST' | 'PUT') {
  const saving = page.waitForRequest((one) => one.method() === method && /userinfolevel\/$/.test(one.url()))
  await button(page, '保 存').click()
  return (await saving).postDataJSON()
}

const id = expect.stringMatching(/^\d{19}$/)
const coupon = { rightId: id, num: 1, discount: null }

test('creates a member level, changes it without losing data, and deletes it', async () => {
  const page = await openAt('index')
  const name = '黑金会员 100% A&B #1'
  await button(page, '新增会员等级').click()
  await field(page, '等级名称').fill(name)
  await field(page, '等级权重').fill('9')
  await field(page, '累计消费满').fill('8888.5')
  await addCoupon(page, '满减券')
  await addCoupon(page, '满减券')
  await choice(page, '开启每月赠送').click()
  await field(page, '赠送积分').last().fill('66')
  await choice(page, '部分商品打折').click()
  await topPage(page).getByRole('button', { name: '设置商品' }).click()
  const discounts = page.getByRole('dialog', { name: '设置打折商品' })
  await discounts.getByRole('button', { name: '增加商品' }).click()
  const goods = page.getByRole('dialog', { name: '选择商品信息' })
  await goods.getByRole('checkbox').first().click()
  await goods.getByRole('checkbox').nth(1).click()
  await goods.getByRole('button', { name: '选择商品信息' }).click()
  await discounts.getByRole('textbox').first().fill('7.5')
  await discounts.getByRole('button', { name: '确认' }).click()

  const level = {
    shopId: id,
    name,
    weights: '9',
    rechargeAmount: null,
    consumeAmount: '8888.5',
    period: -1,
    upgradeType: 4,
    ris: [
      { id, giveType: 1, risType: 1, rights: [coupon, coupon] },
      { id, giveType: 1, risType: 2, rights: [{ num: 0 }] },
      { id, giveType: 2, risType: 1, rights: [] },
      { id, giveType: 2, risType: 2, rights: [{ num: '66' }] },
      {
        id,
        giveType: 3,
        risType: 4,
        rights: [
          { rightId: id, num: null, discount: '7.5' },
          { rightId: id, num: null, discount: 10 },
        ],
      },
    ],
  }
  const created = await saveAndReadRequest(page, 'POST')
  expect(created).toEqual(level)
  const row = levelNamed(page, name)
  await expect(row).toContainText(/权重 9\s*当前人数：0人\s*权益：部分商品 7.5 折起/)

  await row.getByRole('button', { name: '编辑' }).click()
  await expect(field(page, '等级名称')).toHaveValue(name)
  const reloaded = await openApp(page.url(), { stored: await loginStorageOf('owner') })
  await expect(field(reloaded, '等级名称')).toHaveValue(name)
  await field(page, '等级权重').fill('8')
  await button(page, '删除满减券').first().click()
  expect(await saveAndReadRequest(page, 'PUT')).toEqual({
    ...created,
    id,
    weights: '8',
    consumeAmount: 8888.5,
    ris: [{ ...created.ris[0], rights: [coupon] }, ...created.ris.slice(1)],
  })

  await expect(row).toContainText('权重 8')
  const remove = async (name: string) => {
    await levelNamed(page, name).getByRole('button', { name: '删除' }).click()
    const question = page
      .getByRole('alertdialog')
      .filter({ hasText: RegExp(`“${name}”\\s+是否确认删除此数据`) })
    await question.getByRole('button').last().click()
  }
  await remove(name)
  await row.waitFor({ state: 'detached' })
  await remove('钻石会员')
  await page.getByText('该等级下还有会员，不能删除').waitFor()
  await levelNamed(page, '钻石会员').waitFor()
})

test('keeps the entered data of a member level if saving fails', async () => {
  const page = await openAt('leaveInfo')
  await page.route('**/mall/rightsinterests/page?*', (route) =>
    route.fulfill({ json: { code: 0, data: { records: [{ id: '1', type: 1 }] } } }),
  )
  await page.reload()
  let sent = 0
  page.on('request', (one) => void (sent += Number(/userinfolevel\/$/.test(one.url()))))
  await field(page, '等级权重').fill('七')
  await button(page, '保 存').click()
  await expect(topPage(page).getByRole('alert')).toHaveText(['请输入等级名称', '请输入等级权重'])
  await field(page, '等级名称').fill('体验会员')
  await field(page, '等级权重').fill('7')
  await button(page, '保 存').click()
  await page.getByText('会员权益暂不可用，请稍后再试').waitFor()
  expect(sent).toBe(0)

  await page.unroute('**/mall/rightsinterests/page?*')
  const refusal = { code: 1, msg: '该等级已存在' }
  await page.route('**/mall/userinfolevel/', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await button(page, '保 存').click()
  const dialog = page.getByRole('alertdialog')
  await expect(dialog).toContainText(/操作失败！\s*该等级已存在/)
  await dialog.getByRole('button').click()
  await expect(field(page, '等级权重')).toHaveValue('7')
  await button(page, '保 存').click()
  await page.getByText('操作成功').waitFor()
})
