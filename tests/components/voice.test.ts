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
    /** What the form holds of it. */
    kept: part.locator('.note').last(),
    said: page.locator('.toast'),
  }
}

/** Puts a finger on it that stays there until it is lifted. */
async function hold(button: Locator) {
  await button.hover()
  await button.page().mouse.down()
}

/** Stands in for what the phone answers when the app wants its microphone. */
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

/** Hears a sound as the back end's other clients do. */
const listen = (page: Page, address: string) =>
  page.evaluate(async (url) => {
    const bytes = await (await fetch(url)).arrayBuffer()
    const head = [...new Uint8Array(bytes.slice(0, 4))]
    const sound = await new OfflineAudioContext(1, 1, 16000).decodeAudioData(bytes)
    return { head, duration: sound.duration, loudest: Math.max(...sound.getChannelData(0)) }
  }, address)

test('what is said while the button is held arrives as an MP3, plays, and is gone once it is deleted', async () => {
  const { page, note, reply, talk, kept } = await openNotes()
  await hold(talk)
  await page.getByText('剩余：59s').waitFor()
  await page.mouse.move(10, 10)
  await page.getByText('剩余：58s').waitFor()
  await page.mouse.up()
  // A busy machine lifts the finger late.
  await expect(kept).toContainText(/"times": [2-9]/)
  const { url } = JSON.parse(await kept.innerText())
  const heard = await listen(page, url)
  // MPEG-2 layer III, 96 kbit/s, 16 kHz, one channel.
  expect(heard.head.map((byte) => byte.toString(16))).toEqual(['ff', 'f3', 'a8', expect.stringMatching(/^c/)])
  expect(heard.duration).toBeGreaterThan(1.5)
  expect(heard.loudest).toBeGreaterThan(0.05)

  // One note sounds at a time, and each place that shows one knows it.
  await note.getByRole('button', { name: '点击播放' }).click()
  await note.getByRole('button', { name: /^\d+s$/ }).waitFor()
  await reply.getByRole('button', { name: '点击播放' }).click()
  await reply.getByRole('button', { name: /^\d+s$/ }).waitFor()
  await note.getByRole('button', { name: '点击播放' }).waitFor()

  await note.getByRole('button', { name: '删除' }).click()
  await talk.waitFor()
  await expect(kept).toHaveText('')

  // What is deleted on its way is not the form's any more when it arrives.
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

test('a note that could not be stored stays, holds the form back, and goes out with another try', async () => {
  const { page, note, talk, kept, said } = await openNotes()
  let answer = () => {}
  // The upload may begin after it has been answered.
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
  // By key, one press begins it and the next one ends it.
  await talk.press('Enter')
  await page.getByText('再按一次结束录音').waitFor()
  await page.getByText('剩余：59s').waitFor()
  await note.getByRole('button', { name: '说话中' }).press('Enter')
  await note.getByText('0%').waitFor()
  await send.click()
  await note.getByText('语音正在上传，请稍候').waitFor()
  answer()
  await said.getByText('上传失败存储服务繁忙').waitFor()
  await note.getByText('语音没有上传成功，请重试或删除').waitFor()
  await expect(kept).toHaveText('')
  await note.getByRole('button', { name: '重新上传' }).click()
  await expect(kept).toContainText(/"times": [1-9]/)
  await expect(note.getByRole('alert')).toHaveCount(0)
})

test('nothing is recorded without the microphone, by a slip, or once the finger is gone', async () => {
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

test('a minute ends a note though the finger stays; it is stored once', async () => {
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
