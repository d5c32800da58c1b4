/*
 * Fills in the price forms `billingtemplate` and `billingsettings` and checks the values that the
 * forms derive themselves. The number in a label is the position of its row, so the same row gets
 * another label when rows are deleted or moved. The steps of a test build on one another, since
 * each continues with the rows that the previous one left.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const open = async (name: string) =>
  userActions(
    await openApp(`${inject('app')}/#/iotChargingPilePackage/pages/${name}/index`, {
      stored: await loginStorageOf('site'),
    }),
  )

test('adds up fees and divides the day into periods in the form for charging prices', async () => {
  const { page, shown, field, fill, turnWheels } = await open('billingtemplate')
  await fill({ 尖电费: '0.1', 尖服务费: '0.2' })
  // In floating point, 0.1 + 0.2 gives 0.30000000000000004, so the exact text `0.3` rules out a
  // plain sum. A row without input must stay empty instead of showing 0.
  await expect(field('尖充电费用')).toHaveValue('0.3')
  await expect(field('峰充电费用')).toHaveValue('')

  const tap = (name: string) => shown.getByRole('button', { name }).click()
  await tap('结束时间1 24:00')
  // A tap outside the picker must not close it.
  await page.locator('.van-overlay:visible').click({ position: { x: 180, y: 60 } })
  await turnWheels('08:00')
  // Ending period 1 at 08:00 leaves the rest of the day uncovered, so a second period must appear
  // that starts at 08:00 and ends at 24:00.
  await expect(field('开始时间2')).toHaveValue('08:00')
  await tap('费用类型2')
  await turnWheels('峰')
  await tap('费用类型2 峰')
  await turnWheels()
  await tap('结束时间1 08:00')
  await turnWheels('12:00')
  await expect(field('开始时间2')).toHaveValue('12:00')
  // The last period already reaches 24:00, so using its picker without a new value must not append
  // a third period. The type chosen for period 2 must also survive the move of its start from
  // 08:00 to 12:00.
  await tap('结束时间2 24:00')
  await turnWheels()
  await expect(shown.getByRole('button', { name: /结束时间/ })).toHaveCount(2)
  await shown.getByRole('button', { name: '费用类型2 峰' }).waitFor()
})

test('keeps the entered price packages in the billing settings of a charging site', async () => {
  const { page, shown, press, field, fill, expectToast } = await open('billingsettings')
  const boxes = shown.getByRole('combobox')
  await boxes.first().click()
  await shown.getByRole('option').last().click()
  await expect(boxes.last()).toHaveValue('123')

  await shown.getByRole('switch', { name: '按金额充电' }).click()
  await expect(shown.getByRole('switch', { name: '按时间充电' })).not.toBeChecked()
  await press('编辑最低消费金额：')
  await expectToast('功能开发中，敬请期待')

  const finish = async () => {
    await press('确定')
    await expect(page.locator('.form-sheet:visible')).toHaveCount(0)
  }
  await press('添加功率档位')
  await expect(field('低档（w）1')).toHaveValue('0')
  await press('添加')
  await press('添加')
  await fill({ '高档（w）1': '200', '高档（w）2': '350', '单价（元/小时）3': '1.2' })
  // The lower limit of a row follows the upper limit of the row before it, here 350. Deleting row
  // 2 (200 to 350) turns row 3 into row 2, so its lower limit must fall to 200 while its price of
  // 1.2 moves along.
  await expect(field('低档（w）3')).toHaveValue('350')
  await press('删除2')
  await expect(field('低档（w）2')).toHaveValue('200')
  await expect(field('单价（元/小时）2')).toHaveValue('1.2')
  await finish()

  await press('添加时间套餐')
  await press('添加')
  await fill({ 套餐名称1: '充满自停', 套餐名称2: '夜间' })
  await press('上移2')
  await expect(field('套餐名称1')).toHaveValue('夜间')
  await finish()

  await press('添加金额套餐')
  await expect(shown.getByPlaceholder('请输入金额')).toHaveCount(4)
  await finish()
  // Opening the sheet again after both other sheets were confirmed shows that the page kept the
  // power levels.
  await press('添加功率档位')
  await expect(field('高档（w）1')).toHaveValue('200')
})
