/*
 * Checks the status, body and content-range header for each form of range header, using a ten-byte
 * file.
 */
import { expect, test } from 'vitest'
import { fileResponse } from './fileResponse.ts'

const file = new File(['0123456789'], 'video.webm', { type: 'video/webm' })

// Offsets run from 0 to 9, so an end of 99 is cut to 9 and a start of 10 gives 416.
test.each([
  [undefined, 200, '0123456789', null],
  ['bytes=0-', 206, '0123456789', 'bytes 0-9/10'],
  ['bytes=4-6', 206, '456', 'bytes 4-6/10'],
  ['bytes=7-99', 206, '789', 'bytes 7-9/10'],
  ['bytes=-3', 206, '789', 'bytes 7-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['lines=1-2', 200, '0123456789', null],
])('returns the requested bytes of a file for the range header "%s"', async (range, status, text, told) => {
  const answer = fileResponse(file, range)
  expect([answer.status, await answer.text(), answer.headers.get('content-range')]).toEqual([
    status,
    text,
    told,
  ])
})
