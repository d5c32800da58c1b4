import { inject, test } from 'vitest'
import { expect, handsOn, openApp, phone, signedIn } from '../phone'
import type { Start } from '../phone'

phone()

async function openPage(route: string, start: Start = {}) {
  const stored = await signedIn('worker')
  const page = await openApp(`${inject('app')}/#/workOrderPackage/pages/${route}`, { stored, ...start })
  const hands = handsOn(page)
  return {
    ...hands,
    answer: (question: string | RegExp) => hands.shown.getByRole('group', { name: question }),
  }
}

test('a worker reads, sees and hears what the customer has filled in', async () => {
  const { page, rows, shown, answer } = await openPage('workorderList/workorderList')
  await rows.filter({ hasText: '检修' }).first().getByRole('button', { name: '表单详情' }).click()
  await expect(answer('期望时间')).toHaveText('期望时间：09:00 至 12:00')
  await expect(answer('已经试过')).toContainText('电源 重新插拔 更换插座;')
  const video = answer('视频和资料').locator('video')
  await expect.poll(() => video.evaluate(({ duration }: HTMLVideoElement) => duration)).toBeGreaterThan(1)

  await answer('报修语音').getByRole('button', { name: '播放' }).click()
  await answer('报修语音').getByRole('button', { name: '暂停' }).click()
  await answer('报修语音').getByRole('button', { name: '播放' }).waitFor()

  await shown.getByRole('button', { name: '现场照片 2' }).click()
  await page.getByText('2 / 3').waitFor()
  await page.keyboard.press('Escape')

  const opened = page.waitForEvent('popup')
  await answer('视频和资料').getByRole('button', { name: '购买合同.pdf' }).click()
  await opened
})

test('a repair leads to its form by the number; what was ordered without one leads back', async () => {
  const { page, rows, answer, told, shown } = await openPage('workorderList/workorderList', {
    settings: { isShow: false },
  })
  await rows.getByRole('button', { name: '报修内容' }).first().click()
  await expect(answer(/./).first()).toBeVisible()
  await page.goto(`${inject('app')}/#/workOrderPackage/pages/formDetails/formDetails`)
  await told('表单不存在')
  await expect(shown.getByRole('heading', { name: '表单详情' })).toHaveCount(0)
})
