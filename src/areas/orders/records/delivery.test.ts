import { expect, test } from 'vitest'
import { deliveryNoteQrText, dayText, parseDeliveryNoteId, timeText } from './delivery'

test('times of deliveries stand in local time, days without zeros', () => {
  const seconds = new Date(2024, 2, 5, 8, 5, 9).getTime() / 1000
  expect(dayText(seconds)).toBe('2024-3-5')
  expect(timeText(String(seconds))).toBe('2024-3-5 08:05:09')
  expect([dayText(0), timeText(null)]).toEqual(['', ''])
})

test.each([
  [deliveryNoteQrText({ id: '123456789012345678' }), '123456789012345678'],
  ['{"id":123456789012345678,"type":"99"}', '123456789012345678'],
  ['{"type":"99","id":"123456789012345678"}', '123456789012345678'],
  ['{"type":"99"}', undefined],
  ['https://example.com/?id=7', undefined],
])('the code %s names the note %s', (code, id) => {
  expect(parseDeliveryNoteId(code)).toBe(id)
})
