/*
 * Exercises the form with which a shop applies for another settlement account: its messages for
 * missing or invalid entries, the bank and branch search, and the request it sends. `openAccount`
 * captures the shop record that fills the form, and the tests compare the sent body with that
 * record plus the edited fields, so a field that gets lost on the way makes them fail. The last
 * test opens the page without this helper, because it replaces the answer with the shop record.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const address = '#/businessPackage/pages/accountSet/index'

/** Opens the form for the settlement account, and returns the shop record that the form starts with. */
async function openAccount(username: string) {
  const page = await openApp('about:blank', { stored: await loginStorageOf(username) })
  // Starts listening before the page is opened, since a response that arrives earlier would be
  // missed. That is also why the browser starts on `about:blank`.
  const loading = page.waitForResponse(/\/mall\/shopinfo\/\d+$/)
  await page.goto(`${inject('app')}/${address}`)
  const { data: stored } = await (await loading).json()
  const actions = userActions(page)
  const { shown, press } = actions
  const apply = () => press('申请更改结算账户')

  return {
    ...actions,
    stored,
    apply,
    type: (name: string, text: string) => shown.getByRole('textbox', { name, exact: true }).fill(text),
    choose: (name: string) => shown.getByRole('radio', { name, exact: true }).click(),
    reasons: shown.getByRole('alert'),

    /** Searches the directory of banks and branches, and returns the query of the request. */
    async search(row: string, text: string) {
      await shown.getByRole('button', { name: row }).click()
      // The sheet opens with a list, which stays if the search finds nothing. Wait until this list has loaded.
      await expect(page.getByRole('dialog').locator('[aria-busy]')).toHaveCount(0)
      // Comparing the search text skips other requests, such as the one for the list that the
      // sheet opens with.
      const searching = page.waitForRequest((one) => new URL(one.url()).searchParams.get('bankName') === text)
      await page.getByRole('dialog').getByRole('textbox').fill(text)
      // Query values are strings, which is why the tests expect '1' and '50' instead of numbers.
      return Object.fromEntries(new URL((await searching).url()).searchParams)
    },
    pick: (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click(),

    /** Sends the application to change the account, and returns the body of the request. */
    async sent() {
      const sending = page.waitForRequest('**/mall/shopinfo/settlement')
      await apply()
      return (await sending).postDataJSON()
    },
  }
}

test('changes a settlement account to a company account, and finds the bank branch by name', async () => {
  const { page, shown, stored, apply, type, choose, reasons, search, pick, sent, expectToast } =
    await openAccount('site')
  await choose('对公')
  // Ten digits, one short of a mobile number. The value filled in after the check has eleven.
  await type('对账联系人手机', '1380000000')
  await apply()
  // An array demands exactly these messages in this order, so a surplus message fails as well.
  await expect(reasons).toHaveText(['手机号码不正确', '请选择支行', '请输入支行银联号'])
  await type('对账联系人手机', '13800000010')

  const bank = '请输入银行名称选择'
  const firstPage = { current: '1', size: '50' }
  expect(await search(bank, '火星')).toEqual({ ...firstPage, bankName: '火星' })
  await expectToast('没有查询到银行信息')
  // Can be picked although the search for 火星 found nothing, because the sheet keeps its first
  // list.
  await pick('招商银行')
  await expect(shown.getByRole('group', { name: '银行名称' })).toContainText('招商银行')

  const hfBankCode = expect.stringMatching(/^\d{19}$/)
  const branches = await search('请输入支行银行名称选择', '昆山')
  expect(branches).toEqual({ ...firstPage, bankName: '昆山', hfBankCode })
  // The branch search must use the bank picked a moment ago. If it still used the bank loaded with
  // the shop, both codes would be equal.
  expect(branches.hfBankCode).not.toBe(stored.settlementBankCode)
  await expect(page.getByRole('dialog').locator('.row')).toHaveCount(1)
  await pick('招商银行昆山支行')
  // Four digits are refused, twelve are accepted below.
  await type('支行联行号', '3083')
  await apply()
  await expect(reasons).toHaveText('支行联行号应为12位数字')
  await type('支行联行号', '308305000123')

  // Later keys override the stored record. The bank code is the one seen in the branch search, and
  // the names shown for the chosen codes travel along under keys with a `$`.
  const account = {
    ...stored,
    bankCardType: '1',
    checkAccountPhone: '13800000010',
    settlementBankCode: branches.hfBankCode,
    $bankName: '招商银行',
    branchName: '招商银行昆山支行',
    $branchName: '招商银行昆山支行',
    branchCode: '308305000123',
    $cartType: '身份证',
  }
  expect(await sent()).toEqual(account)
  await page.getByText('操作成功').waitFor()
  await expect(shown.getByRole('heading', { name: '结算设置' })).toHaveCount(0)

  // Opening the form again shows that the change was stored and not merely sent.
  await page.goto(`${inject('app')}/${address}`)
  await expect(shown.getByRole('group', { name: '支行名称' })).toContainText('招商银行昆山支行')
  await expect(shown.getByRole('group', { name: '银行名称' })).toContainText('招商银行')
})

test('requires an identity document for a personal settlement account, and an end date if the document expires', async () => {
  const { page, shown, stored, turnWheels, pick, apply, type, choose, reasons, sent } =
    await openAccount('owner')
  await choose('对私非法人')
  await apply()
  // Choosing this account type makes the four document fields mandatory. The end date isn't
  // requested yet, because that depends on the validity type.
  await expect(reasons).toHaveText([
    '请输入持卡人证件类型',
    '请输入持卡人证件号码',
    '请选择持卡人证件有效期类型',
    '请选择持卡人证件有效期（起始）',
  ])
  await shown.getByRole('button', { name: '持卡人证件类型' }).click()
  await pick('护照')
  await type('持卡人证件号码', 'E12345678')
  await choose('非长期有效')
  await shown.getByRole('button', { name: '持卡人证件有效期（起始）' }).click()
  // The three wheels arrive in the request as one string without separators, '20200506'.
  await turnWheels('2020', '05', '06')
  await apply()
  await expect(reasons).toHaveText('请选择持卡人证件有效期（截止）')
  // With unlimited validity no end date is needed, and the message must vanish without another
  // attempt to send.
  await choose('长期有效')
  await expect(reasons).toHaveCount(0)

  // The bank branch is only shown for company accounts, but the form still sends it.
  expect(await sent()).toEqual({
    ...stored,
    bankCardType: '3',
    certType: '2',
    $cartType: '护照',
    certNo: 'E12345678',
    certValidityType: '1',
    certBeginDate: '20200506',
  })
  await page.getByText('操作成功').waitFor()
})

test('allows changing the settlement account only after the shop has loaded', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('site') })
  const { shown, press } = userActions(page)
  // The path has to end in digits, so a request to `shopinfo/settlement` wouldn't be caught.
  const record = /\/mall\/shopinfo\/\d+$/
  await page.route(record, (route) => route.fulfill({ json: { code: 1, msg: '门店资料维护中' } }))
  await page.goto(`${inject('app')}/${address}`)
  await shown.getByText('门店资料维护中').waitFor()
  // Without the record there is nothing to base an application on, so the button must be absent.
  await expect(shown.getByRole('button', { name: '申请更改结算账户' })).toHaveCount(0)

  await page.unroute(record)
  await page.route(record, async (route) => {
    // Fetches the real answer and changes three fields, which keeps the rest of the record
    // realistic.
    const answer = await route.fetch()
    const { data } = await answer.json()
    // Two codes that must be shown as they are, and an account number that is null.
    const odd = { settlementBankCode: '9527', certType: 'X1', settlementAccount: null }
    await route.fulfill({ json: { code: 0, data: { ...data, ...odd } } })
  })
  await press('重新加载')
  await expect(shown.getByRole('group', { name: '银行名称' })).toContainText('9527')
  await expect(shown.getByRole('button', { name: '持卡人证件类型' })).toContainText('X1')
  const account = shown.getByRole('textbox', { name: '结算账户' })
  // Types key by key, so the grouping runs while the number grows. The 19 digits end up as four
  // groups of four and a rest of three. Text left over from the null would show up in the exact
  // comparison.
  await account.pressSequentially('6222021102004567890')
  await expect(account).toHaveValue('6222 0211 0200 4567 890')
})
