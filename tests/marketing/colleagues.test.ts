/*
 * Checks what happens when one entry is open on two phones and both change it: saving is refused,
 * asks first, or keeps the state that the other phone has set. The steps must stay in order. The
 * form on the first phone loads the old values, the other phone's change reaches the back end, and
 * then the first phone saves.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const open = async (list: string, username = 'owner') =>
  userActions(
    await openApp(`${inject('app')}/#/adminPackage/pages/mall/${list}`, {
      stored: await loginStorageOf(username),
    }),
  )

/** Opens the same list on two phones. On one phone, the first activity is being edited while it is ended on the other phone. */
async function editWhileColleagueEnds(list: string, end: string, question: string) {
  const [mine, other] = [await open(list), await open(list)]
  const button = (actions: typeof mine, name: string) =>
    actions.rows.first().getByRole('button', { name, exact: true })
  await button(mine, '编辑').click()
  // Once a text field is there, the form has opened with the old state. Ending the entry earlier
  // could make the form load the new state.
  await mine.shown.getByRole('textbox').first().waitFor()
  await button(other, end).click()
  // The first response to something other than a GET is the answer to the ending. Waiting for it
  // ensures that the back end knows about the change before the caller saves.
  const ended = other.page.waitForResponse((one) => one.request().method() !== 'GET')
  await other.answer(question)
  await ended
  return { ...mine, other }
}

test.each([
  ['coupon/couponinfo', '作废', '确定要作废此优惠券么', '保存', '此优惠券已作废'],
  [
    'fullDecrement/fullDecrement',
    '中止',
    '是否确认终止当前活动?',
    '确认创建',
    '活动已结束，请返回活动列表查看',
  ],
])(
  'in the list %s, refuses to save an entry that a colleague has ended with the button "%s"',
  async (list, end, question, save, reason) => {
    const { press, expectToast } = await editWhileColleagueEnds(list, end, question)
    await press(save)
    await expectToast(reason)
  },
)

test('asks before saving a coupon value overwrites the minimum amount that a colleague has lowered', async () => {
  const edit = async (username: string, texts: Record<string, string>) => {
    const actions = await open('coupon/couponinfo', username)
    await actions.rows.filter({ hasText: '满减券' }).getByRole('button', { name: '编辑' }).click()
    await actions.fill(texts)
    return actions
  }
  // Both forms are filled in before either is saved, so each still holds the other's old value.
  const [mine, other] = [await edit('owner', { 减免金额: '50' }), await edit('agent', { 使用门槛: '50' })]
  await other.press('保存')
  await other.rows.filter({ hasText: '满50元可用' }).waitFor()

  await mine.press('保存')
  const saving = mine.page.waitForRequest('**/mall/coupon/new/edit')
  await mine.answer('“使用门槛”现在是“50”')
  // The minimum is 200 again, the value this form had loaded, so confirming overwrites the
  // colleague's 50. It is a number because the user hasn't typed it, unlike '50'.
  expect((await saving).postDataJSON()).toMatchObject({ reduceAmount: '50', premiseAmount: 200 })
})

test('saves the new price of a flash sale that a colleague has closed, without restarting the sale', async () => {
  const mine = await editWhileColleagueEnds('seckill/seckillinfo', '关闭', '确定要关闭吗?')
  const { press, fill, field, other } = mine
  await other.tab('已结束')
  // The name is read from the form on the first phone, because that identifies the same sale in
  // the other phone's list.
  const closed = other.rows.filter({ hasText: await field('秒杀名称:').inputValue() })
  await closed.waitFor()

  const saved = async ({ page }: Pick<typeof mine, 'page'>) =>
    (await page.waitForRequest((one) => one.method() === 'PUT')).postDataJSON()
  await fill({ '活动价格:': '1.5' })
  const saving = saved(mine)
  await press('保存')
  // The sale was still running when this form opened. The request must nevertheless carry the
  // newer state 0, or saving would restart the sale.
  expect(await saving).toMatchObject({ enable: 0, seckillPrice: '1.5' })
  await mine.expectToast('修改成功')

  const starting = saved(other)
  await closed.getByRole('button', { name: '启用' }).click()
  await other.answer('确定要启用吗?')
  // This phone loaded its list before the price changed. Restarting must send the new 1.5 and not
  // bring back the price from that list.
  expect(await starting).toMatchObject({ enable: 1, seckillPrice: '1.5' })
})
