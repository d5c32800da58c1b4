import { expect, test, vi } from 'vitest'
import { dialogState } from '@/platform/dialogs'
import { confirmUnchanged } from './confirmUnchanged'

test('asks again if the balance changes while the question is open', async () => {
  const card = { balance: 50 }
  const stored = { balance: 55 }
  const agreed = confirmUnchanged(
    card,
    async () => stored,
    ({ balance }) => `余额 ${balance}`,
    '作废',
  )
  for (const shown of ['余额 55', '余额 555']) {
    await vi.waitFor(() => expect(dialogState.modals[0]?.question.content).toBe(shown))
    stored.balance = 555
    dialogState.modals[0]!.answer(true)
  }
  expect(await agreed).toBe(true)
})
