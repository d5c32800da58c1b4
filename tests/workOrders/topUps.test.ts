import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  uploadPictures,
  expect,
  userActions,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const list = `${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`
const acceptance = list.replaceAll('workorderList', 'acceptanceConfirm')

/** Opens a worker's order list and finds the order with this text. `go` taps one of the order's buttons. */
async function openOrder(text: string) {
  const page = await openApp(list, {
    stored: await loginStorageOf('worker'),
    expected: lostAnswerError,
  })
  const actions = userActions(page)
  const found = (await actions.rows.filter({ hasText: text }).first().textContent())!
  const [number] = /(?<=工单编号：)\d+/.exec(found)!
  const order = actions.rows.filter({ hasText: number })
  const go = (button: string) => order.getByRole('button', { name: button }).last().click()
  return { ...actions, number, order, go }
}

/** Pays or refuses the worker's latest request on the customer's phone. */
async function customerAnswers(page: Page, answer: 'pay' | 'refuse', reason = '') {
  const theirs = `${inject('app')}/sandbox/customer`
  const [newest] = /(?<=\/customer\/)\d+/.exec(await (await page.request.get(theirs)).text())!
  await page.request.post(`${theirs}/${newest}`, { form: { answer, reason } })
}

/**
 * Cuts the connection after the next command has reached the back end, so that the response is lost. Returns a function that
 * restores the connection.
 */
async function loseConnection(page: Page, command: string) {
  let isCut = false
  await page.route('**/work/router/rest', async (route) => {
    if (!isCut && route.request().postData()!.includes(`"${command}"`)) {
      await route.fetch()
      isCut = true
    }
    await (isCut ? route.abort() : route.continue())
  })
  return () => page.unrouteAll()
}

const someId = expect.stringMatching(/^\d{19}$/)

test('lets a worker change a refused payment request and send it again', async () => {
  const {
    page,
    number,
    shown,
    order,
    go,
    back,
    field,
    fill,
    press,
    addPicturesButton,
    expectToast,
    sent,
    answer,
  } = await openOrder('用户操作复核不通过')
  await expect(order).toContainText('￥158')
  await go('[查看]')
  await expect(shown).toContainText('空调还是滴水，请师傅再来检查一下排水管。')
  await back()

  await go('申请补款')
  await press('确认申请')
  await expectToast('请输入申请金额')
  const remark = '高空作业费 & 保险，含 5% 税=3 元'
  await fill({ 申请金额: '80', 费用说明: remark })
  await press('添加')
  await page.getByRole('checkbox', { name: '排水软管' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await uploadPictures(addPicturesButton('上传图片凭证'), '脚手架')
  const pictures = shown.getByRole('button', { name: '删除' })
  await expect(pictures).toHaveCount(1)

  // The form must keep the entered data when the worker leaves the page and comes back.
  await back()
  await go('申请补款')
  await expect(field('费用说明')).toHaveValue(remark)
  await expect(pictures).toHaveCount(1)
  await press('加')
  await expect(shown).toContainText('合计：￥99.8')
  const asking = sent('SupPrice')
  const reconnect = await loseConnection(page, 'SupPrice')
  await press('确认申请')
  const { goods_list, ...request } = await asking
  const img_url = expect.stringMatching(/^http\S+\.svg$/)
  expect(request).toEqual({
    cmd: 'SupPrice',
    id: someId,
    user_id: someId,
    work_amount: '80',
    remark,
    img_url,
  })
  expect(JSON.parse(goods_list)).toMatchObject([{ name: '排水软管', checked: true, quantity: '2' }])

  // The request has already reached the customer, so the second attempt must not send it again.
  await answer('没有收到答复，可能已经办好了')
  await reconnect()
  await press('确认申请')
  await expectToast('操作成功')
  await go('申请补款')
  await expect(shown).toContainText(/客户审核中.*第1次补款.*排水软管 ×2.*￥99\.8/s)
  await back()

  const reason = '说好 60 元 & 不加价，贵了 30%'
  await customerAnswers(page, 'refuse', reason)
  await go('申请补款')
  await expect(shown).toContainText('客户已拒绝')
  await expect(shown).toContainText(reason)
  const other = await openOrder('用户操作复核不通过')
  await other.go('申请补款')
  await expect(other.shown).toContainText('客户已拒绝')
  await press('修改申请信息')
  await expect(field('申请金额')).toHaveValue('80')
  await expect(field('费用说明')).toHaveValue(remark)
  await expect(pictures).toHaveCount(1)
  await fill({ 申请金额: '60' })
  await press('确认申请')
  await expect(shown).toContainText(/客户审核中.*第2次补款.*￥79\.8.*第1次补款\s*已拒绝.*￥99\.8/s)
  await back()

  await customerAnswers(page, 'pay')
  await go('申请补款')
  await expect(shown).toContainText('客户已支付成功')
  // The customer has paid by now, but the worker's other phone still shows the refused request. After a tap on "修改申请信息" (change
  // the request), this phone must show the payment instead of the form.
  await other.press('修改申请信息')
  await expect(other.shown).toContainText('客户已支付成功')
  await press('再次申请补款')
  await expect(field('申请金额')).toHaveValue('')
  await expect(pictures).toHaveCount(0)
  await fill({ 申请金额: '0', 费用说明: '停车费' })
  await press('确认申请')
  await expectToast('请输入申请金额')
  await fill({ 申请金额: '20' })
  await press('确认申请')
  await expect(shown).toContainText('客户审核中')

  // The worker can complete the work before the customer responds. The payment request must still be accessible afterwards.
  const [id] = /(?<=id=)\d+/.exec(page.url())!
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
  await page.goto(list)
  await go('完成服务')
  await shown.getByRole('button', { name: '定位信息' }).filter({ hasText: '江苏省' }).waitFor()
  await uploadPictures(addPicturesButton('图片凭证'), '完工')
  await press('提交')
  await answer('客户还没有答复20元的补款申请', '取消')
  await press('提交')
  await answer('客户还没有答复20元的补款申请', '完成服务')
  await order.click()
  await press('查看补款申请')
  await expect(shown).toContainText(/客户审核中.*第3次补款/)

  // The order's total must be the same in the list, in the order and on the acceptance page.
  await page.goto(list)
  await expect(order).toContainText('￥237.8')
  await order.click()
  await expect(shown).toContainText(
    /￥158.*第2次补款￥79\.8.*配件更换排水软管×2.*商品总价 ￥237\.8.*小计 ￥237\.8/,
  )
  await page.goto(`${acceptance}?id=${id}&order_no=${number}`)
  await expect(shown).toContainText(/￥158.*第2次补款￥79\.8.*小计 ￥237\.8.*排水软管×2/)
  await customerAnswers(page, 'pay')
  await press('点击让客户进行签名')
  await press('取消')
  await expect(shown).toContainText(/第2次补款￥79\.8.*第3次补款￥20.*小计 ￥257\.8/)
})

test("leaves out paid parts in the next payment request, and doesn't take a colleague's request for the worker's own", async () => {
  const { page, shown, go, field, fill, press, expectToast, answer, sent } = await openOrder('待服务')
  async function addPart(name: string) {
    await press('添加')
    await page.getByRole('checkbox', { name }).click()
    await page.getByRole('button', { name: '保存' }).click()
  }
  await go('申请补款')
  await fill({ 申请金额: '100', 费用说明: '加急' })
  await addPart('R32 制冷剂')
  const reconnect = await loseConnection(page, 'SupPrice')
  await press('确认申请')
  await answer('没有收到答复')
  await page.goto(list)
  await reconnect()
  await customerAnswers(page, 'pay')

  await page.route('**/work/router/rest', async (route) => {
    if (route.request().postData()!.includes('WorkSupList')) await page.waitForTimeout(500)
    await route.fallback()
  })
  await go('申请补款')
  await press('再次申请补款')
  await expect(page.getByText('正在核对上次提交的内容')).toBeVisible()
  await expectToast('上次填写的内容已提交成功')
  await expect(field('申请金额')).toHaveValue('')
  await fill({ 申请金额: '20', 费用说明: '停车费' })
  await expect(shown).toContainText('合计：￥20')

  // The request never arrives. Meanwhile, the worker's other phone asks for another amount.
  const other = await openOrder('待服务')
  await other.go('申请补款')
  await other.press('再次申请补款')
  await other.fill({ 申请金额: '7', 费用说明: '停车费' })
  await page.route('**/work/router/rest', async (route) => {
    if (!route.request().postData()!.includes('SupPrice')) return route.fallback()
    await other.press('确认申请')
    await other.expectToast('操作成功')
    await route.abort()
  })
  const asked = sent('SupPrice')
  await press('确认申请')
  expect(await asked).toMatchObject({ work_amount: '20', goods_list: '[]' })
  await answer('没有收到答复')
  await press('确认申请')
  await expectToast('该工单已有新的提交，请返回查看')
})

test('lets a worker change a refused proposal and submit it again', async () => {
  const { page, shown, order, go, back, field, fill, press, expectToast, sent } =
    await openOrder('待提交方案')
  async function choose(name: string) {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('选择文件')])
    const file = { name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') }
    await Promise.all([page.waitForRequest(/file\/upload/), chooser.setFiles(file)])
    await shown.getByRole('button', { name: '选择文件' }).waitFor()
  }
  // The same worker starts a proposal on another phone without submitting it.
  const other = await openOrder('待提交方案')
  await other.go('提交方案')
  await other.fill({ 方案描述: '先检查管路' })

  await go('提交方案')
  await press('提交方案')
  await expectToast('请输入方案报价金额')
  await fill({ 方案报价: '-1' })
  await press('提交方案')
  await expectToast('报价金额不能小于0')
  await fill({ 方案报价: '380' })
  await press('提交方案')
  await expectToast('请输入方案描述或上传方案文件')

  const title = '排水方案 & 报价.pdf'
  await choose(title)
  await expect(shown).toContainText(title)
  const refusal = { json: { code: 1, msg: '文件太大' } }
  await page.route(/file\/upload/, (route) => route.fulfill(refusal), { times: 1 })
  await choose('现场.mp4')
  await expectToast('上传失败：文件太大')
  await expect(shown).toContainText(title)
  const submitting = sent('OrderMatching.order_WorkProgrammeCmd')
  await press('提交方案')
  const scheme = {
    ...{ cmd: 'add', order_id: someId, status: '0', user_id: someId, worker_id: someId },
    ...{ comment: '', amount: '380', word_url: expect.stringMatching(/^http\S+\.pdf$/), title },
    worker_name: expect.stringMatching(/./),
  }
  expect(await submitting).toEqual(scheme)

  await go('方案进度')
  await expect(shown).toContainText(/客户审核中.*￥380/s)
  await Promise.all([page.waitForEvent('download'), press(`方案文件 ${title}`)])
  await back()

  const reason = '坡度 3% 太小 & 没写工期'
  await customerAnswers(page, 'refuse', reason)
  await go('方案进度')
  await expect(shown).toContainText('客户已拒绝')
  await expect(shown).toContainText(reason)
  // The form on the other phone was opened before the latest proposal was sent, so the app must refuse to submit the form.
  await other.fill({ 方案报价: '380' })
  await other.press('提交方案')
  await other.expectToast('该工单已有新的提交，请返回查看')
  await other.page.goto(list)
  await other.go('方案进度')
  await other.press('修改重新提交')
  await expect(other.field('方案报价')).toHaveValue('380')
  await expect(other.field('方案描述')).toHaveValue('')

  await press('修改重新提交')
  await fill({ 方案报价: '299.9' })
  // After a reload, the app shows the refused proposal instead of the form. When the form opens again, it must still contain the
  // entered price.
  await page.reload()
  await press('修改重新提交')
  await expect(shown).toContainText(title)
  await expect(field('方案报价')).toHaveValue('299.9')
  const comment = '坡度改为 5%，工期 2 天 #急 & 含清洗'
  await fill({ 方案描述: comment })
  await choose('排水方案二.pdf')
  const again = sent('OrderMatching.order_WorkProgrammeCmd')
  await press('提交方案')
  expect(await again).toEqual({ ...scheme, comment, amount: '299.9', title: '排水方案二.pdf' })
  await expect(shown).toContainText('客户审核中')
  await expect(shown).toContainText(comment)

  await customerAnswers(page, 'pay')
  await page.reload()
  await expect(shown).toContainText('客户已支付成功')
  await page.goto(list)
  await expect(order).toContainText('待服务')
  await order.click()
  await expect(shown).toContainText(/方案报价￥299\.9/)
})
