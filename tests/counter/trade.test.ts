import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

async function openCash() {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const actions = userActions(page)
  await actions.shown.getByText('收银台').click()
  await actions.tab('快速收银')
  await actions.shown.getByRole('radio', { name: '散客' }).click()
  const asked: string[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/doGo')) asked.push(request.postDataJSON().outTradeNo)
  })
  const type = (amount: string) => actions.field('收款金额').fill(amount)
  return {
    ...actions,
    asked,
    type,
    /** Shows a payment code to the customer, who doesn't pay yet. */
    async showCode(amount: string) {
      await type(amount)
      await actions.press('微信收款码')
      await actions.shown.getByText(`￥ ${amount}`).waitFor()
      await actions.back()
    },
    pays: (outTradeNo: string | undefined) =>
      page.request.post(`${inject('app')}/sandbox/customer/${outTradeNo}`, { form: { answer: 'pay' } }),
  }
}

test('assigns each payment to the right customer, even if the amounts are equal', async () => {
  const { shown, asked, type, field, fill, press, tab, expectToast, showCode, pays } = await openCash()
  await fill({ 收款备注: '苹果' })
  await showCode('20')
  await type('500')
  await pays(asked[0])
  await expectToast('上一单支付成功 ￥20')
  await expect(field('收款金额')).toHaveValue('500')
  await expect(field('收款备注')).toHaveValue('')

  await showCode('12.5')
  await showCode('12.5')
  expect(new Set(asked).size).toBe(3)
  await pays(asked[1])
  await expectToast('上一单支付成功 ￥12.5')
  await expect(field('收款金额')).toHaveValue('12.5')

  // Starts to sell a card in another tab of the counter, and then takes the payment in this tab. After the payment, this tab must
  // be empty, but the other tab must keep its data.
  await tab('开卡')
  await press('提交开单')
  await fill({ 姓名: '沈小满' })
  await press('关闭')
  await tab('快速收银')
  await press('现金')
  await shown.getByText('订单收款成功').waitFor()
  await press('返回收银台')
  await expect(field('收款金额')).toHaveValue('')
  await tab('开卡')
  await press('提交开单')
  await expect(field('姓名')).toHaveValue('沈小满')
})

test("doesn't use more and more memory after repeated sales at the counter", async () => {
  const { page, shown, asked, press, back, type, pays } = await openCash()
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')
  /** Returns the number of DOM nodes and the used memory after garbage collection. */
  async function held() {
    await session.send('HeapProfiler.collectGarbage')
    const { metrics } = await session.send('Performance.getMetrics')
    const valueOf = (metric: string) => metrics.find(({ name }) => name === metric)!.value
    return { nodes: valueOf('Nodes'), bytes: valueOf('JSHeapUsedSize') }
  }
  async function sell(way: string) {
    await shown.getByRole('radio', { name: '散客' }).click()
    await type('8')
    await press(way)
  }
  async function sellTwice() {
    await sell('现金')
    await press('返回收银台')
    await sell('微信收款码')
    await shown.getByText('￥ 8').waitFor()
    await pays(asked.at(-1))
    await shown.getByRole('tab', { name: '快速收银' }).waitFor()
  }
  await sellTwice()
  const before = await held()
  await sellTwice()
  await sellTwice()
  const after = await held()
  // A single counter page that isn't removed would already exceed these limits.
  expect(after.nodes - before.nodes).toBeLessThan(200)
  expect(after.bytes - before.bytes).toBeLessThan(800_000)
  await back()
  await expect(shown).toContainText('常用工具')
})
