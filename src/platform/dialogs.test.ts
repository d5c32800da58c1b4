import { expect, test } from 'vitest'
import { beginAction, registerOverlay, isHeld, loading, toast } from './dialogs'

async function isCovered() {
  await new Promise((done) => setTimeout(done))
  return isHeld()
}

test('an action covers the page, except while the user has to do something', async () => {
  const end = beginAction()
  expect(await isCovered()).toBe(true)

  const closePopup = registerOverlay(() => undefined)
  expect(await isCovered()).toBe(false)
  closePopup()
  expect(await isCovered()).toBe(true)

  const stopLocating = loading('获取位置中', { holds: false })
  expect(await isCovered()).toBe(false)
  stopLocating()
  // Some callers end their work twice.
  stopLocating()
  expect(await isCovered()).toBe(true)

  end()
  expect(await isCovered()).toBe(false)
})

test('an action no longer covers the page once it has told its result', async () => {
  const end = beginAction()
  const stopSending = loading('正在发送', { holds: false })
  toast('保存成功')
  stopSending()
  expect(await isCovered()).toBe(false)
  end()
})
