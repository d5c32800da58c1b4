/*
 * Checks a chat between colleagues whose history comes from two sources: an archive of the former
 * chat service and the current one. The tests send a message and compare the whole list, so they
 * notice a wrong order, a gap or a duplicate.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test('shows old messages from the former chat service above new messages', async () => {
  const clerk = '1854808000000000003'
  const page = await openApp(`${inject('app')}/#/pages/message/chat/index?userId=${clerk}`, {
    stored: await loginStorageOf('owner'),
  })
  const { shown, field, press } = userActions(page)
  const messages = shown.getByRole('listitem')
  await expect(messages).toHaveText([/今天的预约/, /确认了/, /我把房间留出来/])

  await field('消息').fill('今天也是三点')
  await press('发送')
  // The flag `s` lets `.*` run across line breaks between the time and the text.
  await expect(messages).toHaveText([/今天的预约/, /确认了/, /我把房间留出来/, /^\d\d:\d\d.*今天也是三点$/s])

  await page.goto(`${inject('app')}/#/pages/message/list/index`)
  await shown.getByRole('button', { name: '陈思思' }).first().click()
  // Opening the chat again must not add the archived messages a second time.
  await expect(messages).toHaveCount(4)
})

test("lets colleagues chat even if the messages of the former chat service can't be loaded", async () => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('salon'),
    expected: /Failed to load/,
  })
  const { shown, field, press } = userActions(page)
  const archive = '**/mall/jiguang/messages*'
  await page.route(archive, (route) => route.fulfill({ status: 500, json: { code: 1, msg: '服务维护中' } }))
  await page.goto(`${inject('app')}/#/pages/message/chat/index?userId=1854808000000000013`)
  await shown.getByText('服务维护中').waitFor()
  await field('消息').fill('明天早点来')
  await press('发送')
  const messages = shown.getByRole('listitem')
  await expect(messages).toHaveText([/明天早点来/])

  await page.unroute(archive)
  await press('重新加载')
  // The archive arrives after the new message here, but has to be placed above it.
  await expect(messages).toHaveText([/今天的预约/, /确认了/, /我把房间留出来/, /明天早点来/])
})
