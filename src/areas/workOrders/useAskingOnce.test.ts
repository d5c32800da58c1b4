/*
 * Plays through a request that arrives although its answer is lost, and expects it to be sent only
 * once.
 */
import { expect, test, vi } from 'vitest'
import { Failure } from '@/platform/failure'
import { useAskingOnce } from './useAskingOnce'

test('what has reached a customer unnoticed is neither sent again nor taken for what was changed since', async () => {
  const received: object[] = []
  let isCut = false
  // Records the fields before throwing, so the request counts as received; from then on counting
  // fails as well.
  const ask = vi.fn(async (fields: object) => {
    received.push(fields)
    isCut = true
    throw new Failure('request:fail')
  })
  const askOnce = useAskingOnce(ask, async () => {
    if (isCut) throw new Failure('request:fail')
    return received.length
  })

  await expect(askOnce({ work_amount: '80' })).rejects.toThrow()
  await expect(askOnce({ work_amount: '80' })).rejects.toThrow()
  // Counting works again and gives 1, so the changed amount of 60 must be refused.
  isCut = false
  await expect(askOnce({ work_amount: '60' })).rejects.toThrow('客户已收到修改前的内容')
  await askOnce({ work_amount: '80' })
  expect(ask).toHaveBeenCalledTimes(1)
})
