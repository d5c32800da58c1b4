/*
 * Follows cards held by customers, logged in as 'clerk': one test searches for a card, checks its
 * uses and makes it void, the other goes from a sale to the sold card. Both add up the uses in the
 * table of services and expect the list of uses to have as many rows, so the two views must agree.
 * The rows locator serves several pages in turn, so the calls of back must match the pages opened.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const packages = `${inject('app')}/#/businessPackage/pages`

async function openPage(address: string) {
  const page = await openApp(`${packages}/${address}`, {
    stored: await loginStorageOf('clerk'),
    isOpenedByApp: true,
  })
  return userActions(page)
}

/** Returns the sum of the uses in the table of services. */
const usesIn = (cells: string[]) => cells.reduce((sum, cell) => sum + Number.parseInt(cell), 0)

test('finds the owner of a card, lists the uses of the card and makes the card void', async () => {
  const option = 'cardId=1124663000000000008&name=剪发10次卡'
  const { page, shown, rows, press, tab, back } = await openPage(`card/cardInfo/detail?${option}`)
  await expect(rows).toHaveCount(2)
  await page.getByPlaceholder('请输入关键词进行搜索').fill('萧景行')
  await press('搜索')
  await expect(rows).toHaveCount(1)
  // With an array, the number of rows must match as well as their text.
  await expect(rows).toContainText(['剪发10次卡次卡有效'])
  await expect(rows).toContainText('剩余次数18')

  await press('详情')
  await expect(shown.locator('.display')).toContainText('剩余次数18')
  await tab('包含服务')
  const used = usesIn(await shown.locator('td:nth-child(2)').allTextContents())
  expect(used).toBe(2)
  // Each of the two services has 9 of 10 uses left, so one use each gives the sum of 2, and 9 + 9
  // gives the 18 remaining uses above.
  await expect(shown.locator('td:nth-child(3)')).toHaveText(['9/10', '9/10'])
  await press('查看全部')
  await expect(rows).toHaveCount(used)
  await expect(rows.first()).toContainText('核销店员')
  // The first step leaves the list of uses, the second leaves the card's details and returns to
  // the search result.
  await back()
  await back()

  await press('失效')
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('作废后该用户无法使用该卡，请谨慎操作！')
  // Declining must leave the card in the list. Only the second round makes it void.
  await question.getByRole('button', { name: '再考虑下' }).click()
  await expect(rows).toHaveCount(1)
  await press('失效')
  await question.getByRole('button', { name: '作废' }).click()
  await page.locator('.toast', { hasText: '操作成功' }).waitFor()
  await expect(rows).toHaveCount(0)
  await tab('已失效')
  await expect(rows).toContainText(['萧景行'])
  // A void card still offers the button, but a second attempt ends with a message of its own.
  await press('失效')
  await question.getByRole('button', { name: '作废' }).click()
  await page.locator('.toast', { hasText: '该卡已失效' }).waitFor()
})

test('finds a card sale by its order number, then opens the sold card and its services', async () => {
  const { page, shown, rows, press, tab, back } = await openPage('salescardOrder/index')
  await tab('待付款')
  // This shows that the list has loaded. Otherwise the check for missing buttons could pass on an
  // empty page.
  await expect(rows).toContainText(['待付款'])
  await expect(shown.getByRole('button', { name: '查看卡项' })).toHaveCount(0)
  await tab('已完成')
  const sale = rows.filter({ hasText: '素颜坊尊享储值卡' }).filter({ hasText: '萧景行' })
  // The order number is read from the row, so the search does not depend on a fixed number.
  const number = /订单编号：(\d+)/.exec((await sale.textContent())!)![1]!
  await page.getByPlaceholder('请输入订单编号查询').fill(number)
  await press('搜索')
  await expect(rows).toHaveCount(1)

  await press('查看卡项')
  await expect(shown.locator('.display')).toContainText('萧景行')
  await expect(shown.locator('.display')).toContainText('卡内余额2100')
  await expect(shown.getByRole('group', { name: '累计消费:' })).toContainText('1400')
  await tab('包含服务')
  const used = usesIn(await shown.locator('td:nth-child(2)').allTextContents())
  await shown.getByRole('button', { name: '明细' }).first().click()
  await expect(rows).toHaveCount(used)
  await expect(rows.first()).toContainText('到店核销')
  await back()
  await shown.getByRole('button', { name: '手动核销' }).first().click()
  // Numbers of 19 digits are beyond the exact range of a JavaScript number, so the ids must stay
  // strings on their way into the address.
  await expect(page).toHaveURL(/appointDetail\/cardService\?userPackageDetailId=\d{19}&spuId=\d{19}$/)
})
