import { expect, test } from 'vitest'
import { blockPageDuringAction, registerOverlay, isPageBlockedByLoading, showLoading, toast } from './dialogs'

async function isCovered() {
  await new Promise((done) => setTimeout(done))
  return isPageBlockedByLoading()
}

test('blocks the page during an action, but not while a popup is open', async () => {
  const end = blockPageDuringAction()
  expect(await isCovered()).toBe(true)

  const closePopup = registerOverlay(() => undefined)
  expect(await isCovered()).toBe(false)
  closePopup()
  expect(await isCovered()).toBe(true)

  const stopLocating = showLoading('获取位置中', { blocksPage: false })
  expect(await isCovered()).toBe(false)
  stopLocating()
  // Some callers end their loading indicator twice. The second call must have no effect.
  stopLocating()
  expect(await isCovered()).toBe(true)

  end()
  expect(await isCovered()).toBe(false)
})

test('unblocks the page as soon as an action has shown its result', async () => {
  const end = blockPageDuringAction()
  const stopSending = showLoading('正在发送', { blocksPage: false })
  toast('保存成功')
  stopSending()
  expect(await isCovered()).toBe(false)
  end()
})
