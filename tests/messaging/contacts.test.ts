/*
 * These browser tests cover chat groups and friends: inviting, changing settings, leaving a group
 * and becoming friends. `openAs` signs in a user, opens one of the chat pages and returns the
 * actions that the tests use to tap buttons and read messages. Most steps run against the
 * sandbox's service, so later steps depend on earlier ones, while a few routes force the service
 * to refuse a request.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openAs = async (username: string, route: string, expected?: RegExp) =>
  userActions(
    await openApp(`${inject('app')}/#/timPackage/pages/${route}`, {
      stored: await loginStorageOf(username),
      expected,
    }),
  )

const group = 'TUI-Chat/chat?conversationID=GROUPneighbourhood'

test('invites a friend to a chat group and updates the number of members', async () => {
  const { page, shown, press, expectToast } = await openAs('owner', group)
  const title = shown.getByRole('heading', { level: 1 })
  await expect(title).toHaveText('城南邻里福利群(150)')

  await press('更多')
  const mute = shown.getByRole('switch', { name: '消息免打扰' })
  await mute.click()
  await expectToast('更改成功')
  await expect(mute).toBeChecked()

  await press('邀请')
  await expect(shown.getByRole('checkbox', { name: '欧阳振华' })).toBeDisabled()
  await expect(shown.getByRole('button', { name: '完成' })).toBeDisabled()
  await shown.getByRole('checkbox', { name: '李想' }).click()
  // Waits for the request before the tap that triggers it. The method is checked too, since the
  // same path could be used to load the members.
  const asking = page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/im/members'))
  await press('完成')
  // The id must be sent as a string of 19 digits, because a number of this size would be rounded.
  expect((await asking).postDataJSON().userIDList).toEqual([expect.stringMatching(/^\d{19}$/)])
  await expectToast('邀请成功')
  // The count goes from 150 to 151 without the page being loaded again.
  await expect(title).toHaveText('城南邻里福利群(151)')
})

test("resets a switch in the chat group's settings if the service refuses the change", async () => {
  const profile = 'TUI-Group/TUI-Group-Profile/TUI-Group-Profile?groupID=neighbourhood'
  const { page, shown, expectToast } = await openAs('owner', profile)
  const pin = shown.getByRole('switch', { name: '置顶聊天' })
  await page.route('**/message/im/conversation', async (route) => {
    // Only the change itself is refused, and other requests for this path pass.
    if (route.request().method() !== 'PUT') return route.continue()
    // The switch must already be on while the request is pending. This proves that the later "off"
    // is a reset and not just a switch that never moved.
    await expect(pin).toBeChecked()
    await route.fulfill({ json: { code: 1, msg: '置顶会话已达上限' } })
  })
  await pin.click()
  await expectToast('置顶会话已达上限')
  await expect(pin).not.toBeChecked()
})

test('closes the chat and removes it from the list when the user leaves a group', async () => {
  const { page, shown, press } = await openAs('owner', group)
  // Refuses the message so that an unsent one is left in the group when the user leaves it.
  await page.route('**/message/im/messages', (route) => route.fulfill({ json: { code: 1, msg: '群已禁言' } }))
  await shown.getByRole('textbox', { name: '消息' }).fill('明天见')
  await press('发送')
  await shown.getByRole('button', { name: '发送失败，点此处理' }).waitFor()
  await press('更多')
  const deleting = page.waitForResponse(
    (one) => one.request().method() === 'DELETE' && one.url().includes('/im/conversation'),
  )
  await press('删除并退出')
  expect((await (await deleting).json()).code).toBe(0)
  await expect(shown.getByRole('heading', { level: 1 })).not.toContainText('城南邻里福利群')

  // The unsent message is deleted, too. Otherwise, each sign-out would warn the user of it.
  await page.goto(`${inject('app')}/#/pages/user/user`)
  await press('退出登录')
  // The dialog must be visible first, or the next check would run without its text.
  await expect(page.getByRole('alertdialog')).toBeVisible()
  await expect(page.getByRole('alertdialog')).not.toContainText('没有提交')
})

test('finds a colleague by phone number and sends a friend request', async () => {
  const owner = await openAs('owner', 'TUI-Firends/TUI-Firends-List/TUI-Firends-List')
  await owner.press('添加好友')
  const search = owner.field('账号/手机号')
  // This number has only ten digits and finds nobody. The next one is complete but contains
  // spaces, which the search must ignore.
  await search.fill('1380000000')
  await search.press('Enter')
  await owner.shown.getByText('该用户不存在').waitFor()
  await search.fill('138 0000 0003')
  await search.press('Enter')
  await expect(owner.shown).toContainText('陈思思')
  await owner.press('添加到通讯录')
  await owner.expectToast('发送成功')

  // The colleague's page is opened in addition to the owner's, which stays on the search result
  // for the second request below.
  const clerk = await openAs('clerk', 'TUI-Firends/TUI-Firend-Application/TUI-Firend-Application')
  const asker = clerk.shown.getByRole('listitem').filter({ hasText: '沈国强' })
  await expect(asker).toContainText('请求添加你为好友')
  await asker.getByRole('button', { name: '同意' }).click()
  await clerk.expectToast('添加成功')
  await expect(asker).toHaveCount(0)

  // The colleague has accepted by now, so the same button must report that both are friends
  // already.
  await owner.press('添加到通讯录')
  await owner.expectToast('发送失败：你们已经是好友')
  // Goes back twice, first from the search and then to the list of friends, which must now contain
  // the colleague.
  await owner.back()
  await owner.back()
  await owner.press('陈思思')
  await expect(owner.shown).toContainText(/用户ID:\d{19}/)
  await owner.press('发消息')
  await expect(owner.shown.getByRole('heading', { level: 1 })).toHaveText('陈思思')
})
