import { expect, test } from 'vitest'
import { beginAction, cover, isHeld, loading, toast } from './dialogs'

async function isCovered() {
  await new Promise((done) => setTimeout(done))
  return isHeld()
}

test('covers the page while an action waits, except for the user or after telling its result', async () => {
  const end = beginAction()
  expect(isHeld()).toBe(false)
  expect(await isCovered()).toBe(true)

  const closePopup = cover(() => undefined)
  expect(await isCovered()).toBe(false)
  closePopup()
  expect(await isCovered()).toBe(true)

  const stopLocating = loading('获取位置中', { holds: false })
  toast('保存成功')
  stopLocating()
  expect(await isCovered()).toBe(false)
  end()
})
