/*
 * Checks that saving a form keeps what a colleague has saved meanwhile. Two pages of the same user
 * stand for the two people: the colleague saves while the user's form is open, and the user's
 * request is then searched for both changes. The function open creates such a page, and
 * saveAndReadRequest completes a save, so the next step can't start before the back end has
 * answered.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const open = async (route: string, username = 'owner') =>
  userActions(await openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf(username) }))
type Hands = Awaited<ReturnType<typeof open>>

/** Taps the save button and returns the payload of the request after the back end has responded. */
async function saveAndReadRequest({ page }: Hands, button: string) {
  // Listens before the tap and takes the response to the next PUT request, whatever its address.
  const saving = page.waitForResponse((one) => one.request().method() === 'PUT')
  await page.getByRole('button', { name: button, exact: true }).click()
  return (await saving).request().postDataJSON()
}

test("keeps a colleague's change to a clerk's role when the user saves a new phone number for the clerk", async () => {
  const staff = 'adminPackage/pages/mall/employeeList/index'
  const [mine, other] = [await open(staff), await open(staff)]
  const openClerk = ({ shown }: Hands) => shown.getByRole('button', { name: '李想' }).click()
  const role = ({ shown }: Hands) => shown.getByRole('button', { name: '移动端账号角色' })
  async function give(name: string) {
    await openClerk(other)
    await role(other).click()
    await other.pick(name)
    return (await saveAndReadRequest(other, '保存')).roleIds
  }

  // Waits until the list is loaded. Then a colleague changes the clerk's role, so the list is outdated and the form has to load
  // the new role.
  await mine.shown.getByRole('button', { name: '李想' }).waitFor()
  await give('核销员')
  await openClerk(mine)
  await expect(role(mine)).toContainText('核销员')
  // The role changes once more while the user's form is open, so the form now holds an outdated
  // role. The user's request must carry the identifiers that the colleague's request has just
  // sent.
  const roleIds = await give('店长')
  await mine.fill({ 手机号: '13900000056' })
  expect(await saveAndReadRequest(mine, '保存')).toMatchObject({
    roleIds,
    $tenantRoleId: '店长',
    phone: '13900000056',
  })
})

/**
 * The label of a form field, the text typed into it, and the name of the field in the request.
 */
type Change = [label: string, text: string, field: string]

test.each<[name: string, route: string, row: string | RegExp, save: string, theirs: Change, own: Change]>([
  [
    'a member level',
    'adminPackage/pages/memberLevel/index',
    '编辑',
    '保 存',
    ['等级权重', '7', 'weights'],
    ['等级名称', '甄选会员', 'name'],
  ],
  [
    'a card',
    'businessPackage/pages/card/cardOptionManage/index',
    '编辑',
    '保 存',
    ['充值金额', '1888', 'amount'],
    ['卡名称', '周年卡', 'name'],
  ],
  [
    'a freight template',
    'businessPackage/pages/templateFreight/index',
    '普通快递按件计费',
    '提交',
    ['首运费(元)', '9', 'firstFreight'],
    ['排序', '5', 'sort'],
  ],
  [
    'a category',
    'adminPackage/pages/goodscategory/index',
    /^编辑/,
    '保存',
    ['分类名称', '时令尝鲜', 'name'],
    ['分类排序', '5', 'sort'],
  ],
  [
    'a printer',
    'adminPackage/pages/printerList/index',
    /后仓标签机/,
    '提交',
    ['打印份数', '3', 'printNum'],
    ['打印机名称', '后厨标签机', 'deviceName'],
  ],
])(
  "keeps a colleague's changes to %s if the user's form was opened before them",
  async (_, route, row, save, theirs, own) => {
    const begin = async ([label, text]: Change) => {
      const actions = await open(route)
      await actions.page.getByRole('button', { name: row }).first().click()
      await actions.page.getByRole('textbox', { name: label, exact: true }).fill(text)
      return actions
    }
    // The user's form is opened and filled first, then the colleague's, and only then is anything
    // saved.
    const [mine, other] = [await begin(own), await begin(theirs)]
    await saveAndReadRequest(other, save)
    const sent = await saveAndReadRequest(mine, save)
    // String makes 7 and '7' equal. For the member level, the user's request must contain the
    // colleague's weight of 7 next to the user's own new name.
    expect([theirs, own].map(([, , field]) => String(sent[field]))).toEqual([theirs[1], own[1]])
  },
)
