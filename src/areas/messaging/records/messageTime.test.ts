/*
 * Tests the time labels of messages against fixed days and a fake clock, including a label that
 * has to change while the page stays open.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { formatMessageTime, formatTimeOrDay } from './messageTime'

afterEach(() => void vi.useRealTimers())

// The trailing space after a date is part of the expected result. The year isn't shown, so 2025
// and 2026 give the same label.
test.each([
  ['2026-03-07T09:05:30', '2026-03-07T23:59:00', '09:05'],
  ['2026-03-07T09:05:30', '2026-03-08T00:01:00', '03-07 '],
  ['2025-03-07T09:05:30', '2026-03-07T10:00:00', '03-07 '],
])('formats the time of a message sent at %s and read at %s as "%s"', (sent, now, label) => {
  vi.useFakeTimers({ now: new Date(now) })
  // The same moment is passed as epoch seconds and as a time text with a space, and both must give
  // the same label.
  for (const moment of [Date.parse(sent) / 1000, sent.replace('T', ' ')])
    expect(formatTimeOrDay(moment)).toBe(label)
})

test.each([
  ['2026-03-01T10:05', '10:05'],
  ['2026-02-28T23:59', '昨天 23:59'],
  ['2026-02-27T09:00', '2月27日 09:00'],
  ['2025-12-03T10:05', '2025年12月3日 10:05'],
])('formats the message time %s as "%s"', (time, expected) => {
  expect(formatMessageTime(Date.parse(time) / 1000, '2026-03-01')).toBe(expected)
})

test('shows a chat message as sent yesterday if the page stays open overnight', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-07T23:50') })
  // Clears the module cache, so that the import below loads messageTime again while the fake clock
  // is running.
  vi.resetModules()
  const fresh = await import('./messageTime')
  const sent = Date.now() / 1000
  const label = computed(() => fresh.formatMessageTime(sent))
  expect(label.value).toBe('23:50')
  // Twenty minutes after 23:50 it's 00:10 on the next day. The sending time hasn't changed, so the
  // computed label is only renewed if the current day is reactive.
  vi.advanceTimersByTime(20 * 60_000)
  expect(label.value).toBe('昨天 23:50')
})
