/*
 * Checks the date texts and the reading of ids from QR codes.
 */
import { expect, test } from 'vitest'
import { deliveryNoteQrText, unpaddedDateText, parseDeliveryNoteId, dateTimeText } from './delivery'

test('formats delivery dates and times in local time', () => {
  // Built from local parts, so the expected texts hold in any time zone. Month 2 is March.
  const seconds = new Date(2024, 2, 5, 8, 5, 9).getTime() / 1000
  expect(unpaddedDateText(seconds)).toBe('2024-3-5')
  expect(dateTimeText(String(seconds))).toBe('2024-3-5 08:05:09')
  expect([unpaddedDateText(0), dateTimeText(null)]).toEqual(['', ''])
})

// With the id last, the match includes the closing brace, which cutting to 18 characters removes.
test.each([
  [deliveryNoteQrText({ id: '123456789012345678' }), '123456789012345678'],
  ['{"id":123456789012345678,"type":"99"}', '123456789012345678'],
  ['{"type":"99","id":"123456789012345678"}', '123456789012345678'],
  ['{"type":"99"}', undefined],
  ['https://example.com/?id=7', undefined],
])('reads the QR code %s as the delivery note %s', (code, id) => {
  expect(parseDeliveryNoteId(code)).toBe(id)
})
