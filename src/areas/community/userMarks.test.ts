/*
 * Holds a like request open so that a loaded 0 arrives meanwhile and must not undo the mark, then
 * finishes it.
 */
import { expect, test } from 'vitest'
import { praises } from './userMarks'

test('knows that a like is being sent, whether the id is a number or a text', async () => {
  let finish = () => {}
  const sending = praises.change(7, true, () => new Promise<void>((done) => (finish = done)))
  expect(praises.isPending('7')).toBe(true)
  praises.startRead('7')(0)
  expect(praises.get('7')).toBe(true)
  finish()
  await sending
  expect(praises.isPending(7)).toBe(false)
})
