/*
 * Checks the list and the form of printers through what the user sees and through the body of each
 * request that saves a printer. Both tests start from the same helper, which logs in, opens the
 * list and adds actions for fields, choices and checkboxes. The tests compare whole request
 * bodies, so a setting that gets lost or changes on the way is noticed.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openPrinters = async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/printerList/index`, {
    stored: await loginStorageOf('depot'),
  })
  const actions = userActions(page)
  return {
    ...actions,
    type: (label: string, text: string) => actions.shown.getByRole('textbox', { name: label }).fill(text),
    // Opens the field first and then chooses from the options that appear. The inner call goes to
    // the general action of the same name, not back to this one.
    pick: async (label: string, text: string) => {
      await actions.shown.getByRole('button', { name: label }).click()
      await actions.pick(text)
    },
    tick: (name: string) => actions.shown.getByRole('checkbox', { name }).click(),
    async savedBy(name: string) {
      // Waiting has to start before the button is pressed, or a quick request could be missed.
      // Every method but GET counts, so that the same helper serves adding with POST and changing
      // with PUT.
      const saving = page.waitForRequest(
        (one) => one.method() !== 'GET' && one.url().endsWith('/mall/printer'),
      )
      await actions.press(name)
      const request = await saving
      return { method: request.method(), body: request.postDataJSON() }
    },
  }
}

/**
 * An id of 19 digits is too long for a JavaScript number to hold exactly. The pattern only accepts
 * a string, so an id that was turned into a number fails the check.
 */
const id = expect.stringMatching(/^\d{19}$/)

test('adds a printer after a wrong key has been corrected', async () => {
  const { page, rows, press, pick, type, tick, savedBy } = await openPrinters()
  await expect(rows).toHaveCount(2)
  await press('添加')

  const fresh = { type: 1, machineType: 'yly', printNum: 1, printSize: '1', printAll: 1 }
  const untouched = { ...fresh, shopId: id, printTime: [], categoryIds: [] }
  // The form is submitted without any input. The request is sent all the same, and the error
  // message only comes after it, so the same open form can then be corrected.
  expect(await savedBy('提交')).toEqual({ method: 'POST', body: untouched })
  await page.getByText('打印机终端号或密钥错误').waitFor()

  await type('打印机名称', '前厅标签机')
  await page.keyboard.press('Enter')
  await pick('打印机类型', '标签打印机')
  await type('终端号', '4004726316')
  await type('秘钥', 'p3w8d5')
  await tick('订单取消后打印')
  await tick('支付成功后打印')
  expect((await savedBy('提交')).body).toEqual({
    ...untouched,
    type: 2,
    deviceName: '前厅标签机',
    terminalNum: '4004726316',
    terminalKey: 'p3w8d5',
    printTime: [1, 3],
  })
  await page.getByText('操作成功').waitFor()
  await expect(rows).toHaveCount(3)
  await expect(rows.first()).toContainText('前厅标签机易联云全部订单')
})

test('changes which orders a printer prints without changing its other settings', async () => {
  const { page, shown, rows, pick, type, tick, savedBy } = await openPrinters()
  const open = () => rows.filter({ hasText: '后仓标签机' }).getByRole('button').click()
  const tree = '**/mall/goodscategoryshop/tree*'
  // The categories can't be loaded during the first change. The form must still save, and must
  // send the two categories of the printer back although it couldn't list them.
  await page.route(tree, (route) => route.fulfill({ json: { code: 1, msg: '分类服务维护中' } }))
  await open()
  for (const label of ['绑定手机号', '绑定账号', '终端号', '秘钥'])
    await expect(
      shown.locator('input, textarea').and(shown.getByLabel(label, { exact: true })),
    ).toBeDisabled()
  await expect(shown.getByLabel('秘钥', { exact: true })).toHaveAttribute('type', 'password')
  // A typed number is sent as text, so the body has '2' here, while the untouched default of a new
  // printer is the number 1.
  await type('打印份数', '2')
  await shown.getByText('分类服务维护中').waitFor()
  const { method, body } = await savedBy('提交')
  expect(method).toBe('PUT')
  expect(body).toMatchObject({ id, type: 2, machineType: 'feie', printNum: '2', printAll: 0 })
  expect(body.categoryIds).toEqual([id, id])
  // The second change needs the real categories, because it clicks one of them.
  await page.unroute(tree)

  await expect(rows).toHaveCount(2)
  await open()
  await expect(shown.getByRole('checkbox', { checked: true })).toHaveCount(3)
  await tick('新鲜水果')
  await pick('字体大小', '大')
  // The body of the first change is the base for the second, so this also proves that the first
  // was stored completely. Only the update time may differ freely. Unticking one category leaves
  // the second of the two ids.
  const changed = {
    ...body,
    updateTime: expect.any(String),
    printSize: 3,
    categoryIds: [body.categoryIds[1]],
  }
  expect((await savedBy('提交')).body).toEqual(changed)
  await expect(rows.filter({ hasText: '后仓标签机' })).not.toContainText('新鲜水果')

  // Reloading with the form open throws away everything the list had in memory. The form must find
  // the printer again by itself and show the stored number of copies.
  await open()
  await page.reload()
  await expect(shown.getByRole('textbox', { name: '打印份数' })).toHaveValue('2')
})
