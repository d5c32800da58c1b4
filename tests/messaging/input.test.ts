/*
 * Plays the shop owner in a chat and checks how text, voice messages, pictures, videos and
 * locations are sent, refused or cancelled. Tests begin with `openChat`, which finds the
 * customer's chat, opens the owner's side of it and returns the actions for it. Arrival is checked
 * on the other side: `arrives` polls the customer's page in the sandbox over HTTP, so a message
 * that only shows on the owner's screen doesn't pass.
 */
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/** Opens the shop owner's chat with a customer. */
async function openChat() {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const read = async (path: string) => (await page.request.get(`${inject('app')}${path}`)).text()
  // The link holds two values: `/sandbox/customer/chats/12/C2C34` gives the whole path as `talk`
  // and `12` as `customer`. The owner's own conversation with that customer is then `C2C12`.
  const [, talk = '', customer = ''] =
    /href="(\S+chats\/(\d+)\/C2C\d+)">[^<]*→ 沈国强/.exec(await read('/sandbox/customer/chats')) ?? []
  // Changes only the hash, so the app navigates without a reload and keeps its state in memory.
  const open = (conversationID = `C2C${customer}`) =>
    page.evaluate(
      (id) => void (location.hash = `#/timPackage/pages/TUI-Chat/chat?conversationID=${id}`),
      conversationID,
    )
  await open()
  const actions = userActions(page)
  return {
    ...actions,
    open,
    field: actions.field('消息'),
    talk: actions.shown.getByRole('button', { name: '按住说话' }),
    /** Waits until the latest message on the customer's phone matches `last`. */
    arrives: (last: string | RegExp) =>
      expect.poll(async () => (await read(talk)).split('<li>').at(-1)!.split('</li>')[0]).toMatch(last),
  }
}

test('keeps the entered text when the user leaves a chat', async () => {
  const { page, shown, press, open, field, arrives } = await openChat()
  const send = shown.getByRole('button', { name: '发送', exact: true })
  // A message of spaces only must not offer the send button.
  await field.fill('  ')
  await field.press('Enter')
  await expect(send).toHaveCount(0)
  await field.fill('')
  await field.pressSequentially('今天能送')
  await field.press('Shift+Enter')
  await field.pressSequentially('下午五点前')
  await press('表情')
  await press('玫瑰')
  await press('首页')
  // Without this wait, the check below could read the old field before the app has left the chat,
  // and prove nothing about restored text.
  await field.waitFor({ state: 'detached' })
  await open()
  await expect(field).toHaveValue('今天能送\n下午五点前🌹')
  await field.press('Enter')
  await expect(field).toHaveValue('')
  // The emoji travels as its name in brackets, unlike in the text field.
  await arrives(/今天能送\n下午五点前\[玫瑰\]/)

  // After sending, the text field must keep the focus, so that the phone's keyboard stays open for the next message.
  await field.fill('好')
  await send.click()
  await expect(field).toBeFocused()
  await arrives(/：好\s/)

  // At the start of a sentence, the iPhone's keyboard sends Shift+Enter instead of Enter. The message must still be sent.
  await field.fill('谢谢。')
  // A raw key event carries the Shift modifier without a key press of Shift itself. That is the
  // difference from `field.press('Shift+Enter')` above, which has to insert a line break.
  const keys = await page.context().newCDPSession(page)
  const enter = { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13, text: '\r' }
  await keys.send('Input.dispatchKeyEvent', { type: 'keyDown', modifiers: 8, ...enter })
  await arrives(/：谢谢。\s/)
})

test('sends a voice message when the user releases the button, but not if the finger has moved up', async () => {
  const { page, press, expectToast, talk, arrives } = await openChat()
  const sent: string[] = []
  // Collects the uploads, so that the test can prove that a cancelled recording sends nothing.
  page.on('request', (one) => one.url().includes('/file/upload') && sent.push(one.url()))
  await press('语音输入')
  const { x, y } = (await talk.boundingBox())!
  // Presses the button, moves the pointer up by `up` pixels and releases it once the texts `hint`
  // and `until` are visible. A distance of 150 cancels the recording, while 50 still sends it.
  const hold = async (up: number, hint: string, until: string) => {
    await page.mouse.move(x + 40, y + 20)
    await page.mouse.down()
    await page.getByText('正在录音').waitFor()
    await page.mouse.move(x + 40, y + 20 - up)
    await page.getByText(hint).waitFor()
    await page.getByText(until).waitFor()
    await page.mouse.up()
    await talk.waitFor()
  }
  await hold(150, '松开手指，取消发送', '剩余：58s')
  // A click releases the button at once, so the recording is too short to send.
  await talk.click()
  await expectToast('录音时间太短')
  expect(sent).toEqual([])
  await hold(50, '上划可取消', '剩余：58s')
  await arrives(/\.mp3">audio/)
  expect(sent).toHaveLength(1)
})

test('asks before it sends a voice message that was interrupted', async () => {
  const { page, press, talk, arrives } = await openChat()
  await press('语音输入')
  /** Records for a second. Then the button loses the finger, as during a phone call. */
  const interrupt = async (answer: string) => {
    await talk.hover()
    await page.mouse.down()
    await page.getByText('剩余：58s').waitFor()
    const button = page.getByRole('button', { name: '抬起停止' })
    // Pointer 1 is the mouse. Its button is still down, so the element loses the pointer without a
    // release.
    await button.evaluate((element) => element.releasePointerCapture(1))
    await page.getByText(/录音被打断，只录了\d秒。仍要发送吗？/).waitFor()
    await page.getByRole('alertdialog').getByRole('button', { name: answer }).click()
    await page.mouse.up()
  }
  await interrupt('取消')
  await expect(page.getByRole('status', { name: '发送中' })).toHaveCount(0)
  await interrupt('发送')
  await arrives(/\.mp3">audio/)
})

test('cancels the upload of a video in a chat', async () => {
  const { page, shown, press } = await openChat()
  await shown.getByRole('listitem').first().waitFor()
  const upload = /\/file\/upload/
  // A handler that does nothing leaves the request pending, so the upload can't finish before the
  // test cancels it.
  await page.route(upload, () => {})
  await press('更多功能')
  const button = shown.getByRole('button', { name: '视频', exact: true })
  // The wait has to start before the click, or the event could be missed.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button.click()])
  await Promise.all([page.waitForRequest(upload), chooser.setFiles('sandbox/pictures/lesson.webm')])
  const videos = shown.getByRole('button', { name: '播放视频' })
  await expect(videos).toHaveCount(1)
  // The failed request proves that cancelling stops the upload itself and doesn't just remove the
  // message.
  await Promise.all([page.waitForEvent('requestfailed'), press('取消')])
  await expect(videos).toHaveCount(0)
})

test('sends pictures, videos and locations in a chat', async () => {
  const { page, shown, press, expectToast, open, arrives } = await openChat()
  const more = shown.getByRole('group', { name: '更多功能' })
  const button = (name: string) => more.getByRole('button', { name, exact: true })
  await press('更多功能')
  await choosePictures(button('图片'), '草莓')
  await arrives(/\.svg">image/)
  await expect(more).toBeHidden()

  await press('更多功能')
  const sendFilm = async (name: string) => {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button('视频').click()])
    await chooser.setFiles(`sandbox/pictures/${name}.webm`)
  }
  await sendFilm('course')
  await expectToast('视频不能超过60秒')
  // The refused video leaves the menu open, so the next one can be chosen without opening it
  // again.
  await sendFilm('lesson')
  await arrives(/\.webm">video/)

  await press('更多功能')
  await button('位置').click()
  await page.getByRole('button', { name: '手动填写' }).click()
  await page.getByLabel('详细地址').fill('观前街12号')
  await page.getByLabel('经度').fill('120.628')
  await page.getByLabel('纬度').fill('31.313')
  await page.getByRole('button', { name: '确定' }).click()
  await arrives('观前街12号')

  await press('更多功能')
  await button('语音通话').click()
  await expectToast('请使用真机运行')

  await open('GROUPneighbourhood')
  // Makes sure that the group has replaced the previous chat before the menu is opened.
  await shown.getByRole('heading', { name: /^城南邻里福利群/ }).waitFor()
  await press('更多功能')
  await button('视频通话').click()
  await expectToast('群聊暂不支持')
})
