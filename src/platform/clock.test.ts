/*
 * Checks with fake timers and time zones how date headers and reckoned times correct
 * `platformNow`. Tests that use the imported functions share the module's `behind` and `beyond`,
 * so their order counts.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getRealTime, timestampOf } from '@/common/dates'
import { noteDate, notePlatformNow, platformNow } from './clock'

const HOUR = 3_600_000
/**
 * Month 11 is December; 02:30 UTC is 10:30 in China.
 */
const now = Date.UTC(2026, 11, 23, 2, 30)
const answer = () => new Headers({ date: new Date(now).toUTCString() })
const shown = () => getRealTime(platformNow(), false)

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test.each([
  ['at home', 'Asia/Shanghai', 0],
  ['that is hours ahead', 'Asia/Shanghai', 5],
  ['abroad', 'America/New_York', 0],
  ['abroad that is behind', 'Australia/Sydney', -9],
])('a phone %s knows the platform’s time', (_, zone, off) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: now + off * HOUR })
  noteDate(answer())
  expect(shown()).toBe('2026-12-23 10:30:00')
  // What was kept on its way tells nothing.
  noteDate(new Headers({ date: new Date(now - 24 * HOUR).toUTCString(), age: '86400' }))
  expect(shown()).toBe('2026-12-23 10:30:00')
})

test('a wrong clock counts once, though an answer tells of it after somebody has reckoned', async () => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: now + 5 * HOUR })
  // Only a fresh module still has `behind` undefined, as before the first answer.
  vi.resetModules()
  const fresh = await import('./clock')
  const here = timestampOf('2026-12-23 10:30:00')
  // This sets `beyond` to -5 hours. The answer then moves them to `behind` and leaves `beyond` at
  // 0, so they count once.
  fresh.notePlatformNow(here)
  fresh.noteDate(answer())
  expect(fresh.platformNow()).toBe(here)
})

test('a platform that writes another time than that of China is believed', () => {
  vi.useFakeTimers({ now })
  noteDate(answer())
  // Somebody has reckoned with an hour that ends before its time.
  notePlatformNow(timestampOf('2026-12-23 09:47:00'))
  // The difference of -43 minutes is 13 away from the nearest half hour, so it is ignored.
  expect(shown()).toBe('2026-12-23 10:30:00')
  // Exactly -8 hours is a multiple of `ZONE`, so `beyond` takes it over.
  notePlatformNow(timestampOf('2026-12-23 02:30:00'))
  vi.advanceTimersByTime(HOUR)
  expect(shown()).toBe('2026-12-23 03:30:00')
})
