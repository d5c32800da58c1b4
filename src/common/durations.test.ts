import { expect, test } from 'vitest'
import { durationText, parseDuration } from './durations'

test.each([
  [0, '00:00:00'],
  [59.9, '00:00:59'],
  [60, '00:01:00'],
  [3725, '01:02:05'],
  [90_000, '25:00:00'],
])('formats %d seconds as %s', (seconds, text) => {
  expect(durationText(seconds)).toBe(text)
  expect(parseDuration(text)).toBe(Math.floor(seconds))
})

test.each([
  ['1:2:5', 3725],
  ['3725', 3725],
  [90, 90],
  ['', 0],
  [null, 0],
])('parses the duration %j as %d seconds', (duration, seconds) =>
  expect(parseDuration(duration)).toBe(seconds),
)
