import { expect, test } from 'vitest'
import { Failure } from '@/platform/failure'
import { createSendOnce } from './lostAnswers'

const lost = () => Promise.reject(new Failure('request:fail'))

test('reports that only the earlier input was saved if the user changes it after a lost response', async () => {
  const stored: string[] = []
  const sendOnce = createSendOnce()
  let isCut = true
  const ship = (waybill: string) =>
    sendOnce(
      'order',
      () => (stored.push(waybill), lost()),
      () => (isCut ? lost() : Promise.resolve(stored.includes(waybill))),
      { content: waybill },
    )
  await expect(ship('SF1111')).rejects.toThrow('request:fail')
  isCut = false
  for (let attempt = 1; attempt <= 2; attempt++)
    await expect(ship('SF2222')).rejects.toThrow('修改前的内容已提交成功')
  expect(await ship('SF1111')).toBeUndefined()
  expect(stored).toEqual(['SF1111'])
})
