/*
 * Runs the server clock against faked phone times and time zones, feeding it `Date` headers and
 * estimated times and reading the result as wall-clock text. The offsets live in the module, so
 * they carry over from test to test unless a fresh copy is imported.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getRealTime, timestampOf } from '@/common/dates'
import { syncClock, correctServerNow, serverNow } from './serverTime'

const HOUR = 3_600_000
const now = Date.UTC(2026, 11, 23, 2, 30)
const answer = () => new Headers({ date: new Date(now).toUTCString() })
const shown = () => getRealTime(serverNow(), false)

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test.each([
  ['in China', 'Asia/Shanghai', 0],
  ['in China with a clock that is 5 hours fast', 'Asia/Shanghai', 5],
  ['abroad', 'America/New_York', 0],
  ['abroad with a clock that is 9 hours slow', 'Australia/Sydney', -9],
])('determines the time of the back ends on a phone %s', (_, zone, off) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: now + off * HOUR })
  syncClock(answer())
  expect(shown()).toBe('2026-12-23 10:30:00')
  // The time in a cached response is old, so it must be ignored.
  syncClock(new Headers({ date: new Date(now - 24 * HOUR).toUTCString(), age: '86400' }))
  expect(shown()).toBe('2026-12-23 10:30:00')
})

test("doesn't correct a wrong phone clock twice", async () => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: now + 5 * HOUR })
  // `correctServerNow` takes over the full difference only before the first response, and earlier
  // tests have already synced the shared module.
  vi.resetModules()
  const fresh = await import('./serverTime')
  const here = timestampOf('2026-12-23 10:30:00')
  fresh.correctServerNow(here)
  // The estimate has put -5 hours into the zone offset. This response moves them to the clock
  // offset, leaving the zone at 0; otherwise -10 hours would apply.
  fresh.syncClock(answer())
  expect(fresh.serverNow()).toBe(here)
})

test('finds the time zone of back ends outside of China', () => {
  vi.useFakeTimers({ now })
  syncClock(answer())
  // A difference of 43 minutes can't come from a time zone, so this difference must be ignored.
  correctServerNow(timestampOf('2026-12-23 09:47:00'))
  expect(shown()).toBe('2026-12-23 10:30:00')
  // Exactly -8 hours is a multiple of 30 minutes, so it is accepted.
  correctServerNow(timestampOf('2026-12-23 02:30:00'))
  vi.advanceTimersByTime(HOUR)
  expect(shown()).toBe('2026-12-23 03:30:00')
})
