import { expect, test } from 'vitest'
import { praises } from './userMarks'

test('recognizes a like that is being sent by its id as a number and as a text', async () => {
  let finish = () => {}
  const sending = praises.change(7, true, () => new Promise<void>((done) => (finish = done)))
  expect(praises.isPending('7')).toBe(true)
  praises.startRead('7')(0)
  expect(praises.get('7')).toBe(true)
  finish()
  await sending
  expect(praises.isPending(7)).toBe(false)
})
