import { afterEach, expect, test, vi } from 'vitest'
import { monthOfDay } from '@/common/months'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test('changes a default date at midnight, unless the user has selected another date', async () => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: new Date('2026-12-31T23:50') })
  vi.resetModules()
  const { useDefaultFromToday } = await import('./reactiveToday')
  const [day, month] = [useDefaultFromToday((day) => day), useDefaultFromToday(monthOfDay)]
  expect([day.value, month.value]).toEqual(['2026-12-31', '202612'])
  vi.advanceTimersByTime(15 * 60_000)
  expect([day.value, month.value]).toEqual(['2027-01-01', '202701'])
  day.value = ''
  month.value = '202611'
  vi.advanceTimersByTime(86_400_000)
  expect([day.value, month.value]).toEqual(['', '202611'])
})
