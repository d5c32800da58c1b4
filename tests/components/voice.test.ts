import type { Locator, Page } from 'playwright-core'
import { test } from 'vitest'
import { expect, setUpTestBrowser } from '../browser'
import { openForms } from './openForms'

setUpTestBrowser('fixture')

const upload = /\/file\/upload\?/

async function openNotes() {
  const page = await openForms()
  const part = page.locator('.board-show', { hasText: 'RecordingAudio' })
  const note = part.getByRole('group', { name: '语音描述' })
  return {
    page,
    note,
    reply: part.getByRole('group', { name: '语音回复' }),
    talk: note.getByRole('button', { name: '按住说话' }),
    /** Text on the test page that shows which voice note the form contains. */
    kept: part.locator('.note').last(),
    said: page.locator('.toast'),
  }
}

/** Presses a button and doesn't release it. */
async function hold(button: Locator) {
  await button.hover()
  await button.page().mouse.down()
}

/**
 * Simulates the user's answer when the phone asks for permission to use the microphone. "refuse": not allowed, "late": allowed
 * when the event `allowed` is sent.
 */
const answerMicrophone = (page: Page, answer: 'refuse' | 'late') =>
  page.evaluate((how) => {
    const { mediaDevices } = navigator
    const ask = mediaDevices.getUserMedia.bind(mediaDevices)
    mediaDevices.getUserMedia = async (wanted) => {
      if (how === 'refuse') throw new DOMException('Permission denied', 'NotAllowedError')
      await new Promise((done) => document.addEventListener('allowed', done, { once: true }))
      return ask(wanted)
    }
  }, answer)

/** Decodes a sound file and returns its first bytes, duration and maximum volume. */
const listen = (page: Page, address: string) =>
  page.evaluate(async (url) => {
    const bytes = await (await fetch(url)).arrayBuffer()
    const head = [...new Uint8Array(bytes.slice(0, 4))]
    const sound = await new OfflineAudioContext(1, 1, 16000).decodeAudioData(bytes)
    return { head, duration: sound.duration, loudest: Math.max(...sound.getChannelData(0)) }
  }, address)

test('uploads a recorded voice note as an MP3 file and plays it', async () => {
  const { page, note, reply, talk, kept } = await openNotes()
  await hold(talk)
  await page.getByText('剩余：59s').waitFor()
  await page.mouse.move(10, 10)
  await page.getByText('剩余：58s').waitFor()
  await page.mouse.up()
  // On a slow computer, the button can be released late. So the recording can be longer than two seconds.
  await expect(kept).toContainText(/"times": [2-9]/)
  const { url } = JSON.parse(await kept.innerText())
  const heard = await listen(page, url)
  // First bytes of an MP3 file with 96 kbit/s, 16 kHz and one channel.
  expect(heard.head.map((byte) => byte.toString(16))).toEqual(['ff', 'f3', 'a8', expect.stringMatching(/^c/)])
  expect(heard.duration).toBeGreaterThan(1.5)
  expect(heard.loudest).toBeGreaterThan(0.05)

  // Only one voice note can play at a time. When another one starts, the first one must stop.
  await note.getByRole('button', { name: '点击播放' }).click()
  await note.getByRole('button', { name: /^\d+s$/ }).waitFor()
  await reply.getByRole('button', { name: '点击播放' }).click()
  await reply.getByRole('button', { name: /^\d+s$/ }).waitFor()
  await note.getByRole('button', { name: '点击播放' }).waitFor()

  await note.getByRole('button', { name: '删除' }).click()
  await talk.waitFor()
  await expect(kept).toHaveText('')

  // If the user deletes a voice note during its upload, it must not appear in the form afterwards.
  let arrive = () => {}
  const isLetGo = new Promise<void>((done) => (arrive = done))
  await page.route(upload, async (route) => {
    await isLetGo
    await route.continue()
  })
  const out = page.waitForRequest(upload)
  await hold(talk)
  await page.getByText('剩余：59s').waitFor()
  await page.mouse.up()
  const request = await out
  await note.getByRole('button', { name: '删除' }).click()
  arrive()
  await request.response()
  await talk.waitFor()
  await expect(kept).toHaveText('')
})

test("doesn't submit a form whose voice note has not been uploaded", async () => {
  const { page, note, talk, kept, said } = await openNotes()
  let answer = () => {}
  // `answer` can be called before or after the upload starts. With a promise, the order doesn't matter.
  const isAnswered = new Promise<void>((done) => (answer = done))
  await page.route(
    upload,
    async (route) => {
      await isAnswered
      await route.fulfill({ json: { code: 1, msg: '存储服务繁忙' } })
    },
    { times: 1 },
  )
  const send = page.getByRole('button', { name: '保存提交' })
  // With a keyboard, the first press starts the recording, and the second press ends it.
  await talk.press('Enter')
  await page.getByText('再按一次结束录音').waitFor()
  await page.getByText('剩余：59s').waitFor()
  await note.getByRole('button', { name: '说话中' }).press('Enter')
  await note.getByText('0%').waitFor()
  await send.click()
  await note.getByText('语音正在上传，请稍候').waitFor()
  answer()
  await said.getByText('上传失败：存储服务繁忙').waitFor()
  await note.getByText('语音没有上传成功，请重试或删除').waitFor()
  await expect(kept).toHaveText('')
  await note.getByRole('button', { name: '重新上传' }).click()
  await expect(kept).toContainText(/"times": [1-9]/)
  await expect(note.getByRole('alert')).toHaveCount(0)
})

test('discards a voice recording if the user releases the button too early', async () => {
  const { page, talk, said } = await openNotes()
  const sent: string[] = []
  page.on('request', (request) => upload.test(request.url()) && sent.push(request.url()))
  await talk.click()
  await said.getByText('请按住说话').waitFor()
  await said.waitFor({ state: 'hidden' })

  await answerMicrophone(page, 'late')
  await talk.click()
  await page.evaluate(() => document.dispatchEvent(new Event('allowed')))
  await said.getByText('请按住说话').waitFor()

  await answerMicrophone(page, 'refuse')
  await hold(talk)
  await said.getByText('用户未授权录音权限').waitFor()
  await expect(talk).toBeVisible()
  await page.mouse.up()
  expect(sent).toEqual([])
})

test('ends a voice recording after a minute, even if the user still holds the button', async () => {
  const { page, note, talk, kept } = await openNotes()
  const sent: string[] = []
  page.on('request', (request) => upload.test(request.url()) && sent.push(request.url()))
  await page.clock.install()
  await hold(talk)
  await page.getByText('剩余：59s').waitFor()
  await page.clock.runFor(59_000)
  await expect(kept).toContainText('"times": 60')
  await page.mouse.up()
  await note.getByRole('button', { name: '点击播放' }).waitFor()
  expect(sent).toHaveLength(1)
})
