/*
 * Runs the checks for received message fields against tables of inputs and exact results. The
 * inputs include wrong types, because the functions accept `unknown` and must return a fallback
 * instead of throwing.
 */
import { expect, test } from 'vitest'
import { safeMediaAddress, toMapPoint, clampedPictureAspectRatio } from './receivedValues'

// The same `blob:` address passes only with `isMine`. That flag opens no other scheme:
// `javascript:` and `data:` are still refused.
test.each([
  ['https://a.cn/1.png', false, 'https://a.cn/1.png'],
  ['http://a.cn/声音.aac', false, 'http://a.cn/%E5%A3%B0%E9%9F%B3.aac'],
  ['blob:http://a.cn/1', true, 'blob:http://a.cn/1'],
  ['blob:http://a.cn/1', false, undefined],
  ['javascript:alert(1)', true, undefined],
  ['data:image/svg+xml,<svg/>', true, undefined],
  ['/1.png', false, undefined],
  [null, true, undefined],
])(
  'checks whether the media address %s is safe in a message (own message: %s)',
  (address, isMine, loaded) => {
    expect(safeMediaAddress(address, isMine)).toBe(loaded)
  },
)

// 1080 / 12000 = 0.09 is raised to 0.4, and 12000 / 100 = 120 is lowered to 2.5. 0 / 0 is NaN,
// which fails `shape > 0` like the negative ratio, so both give 1.
test.each([
  [300, 200, 1.5],
  ['300', '200', 1.5],
  [1080, 12000, 0.4],
  [12000, 100, 2.5],
  [undefined, undefined, 1],
  [0, 0, 1],
  [200, -1, 1],
])('limits the aspect ratio of a chat picture of %s × %s', (width, height, shape) => {
  expect(clampedPictureAspectRatio(width, height)).toBe(shape)
})

// Zero is a valid coordinate, so a check for falsy values would break the third row. `null` parses
// to NaN, which fails the range comparison. Swapped coordinates are noticed only when the latitude
// exceeds 90, as 120.6 does.
test.each([
  [31.3, 120.6, { latitude: 31.3, longitude: 120.6 }],
  ['31.3', '120.6', { latitude: 31.3, longitude: 120.6 }],
  [0, 0, { latitude: 0, longitude: 0 }],
  [null, 120.6, undefined],
  ['', '', undefined],
  [120.6, 31.3, undefined],
])('reads the map position %s, %s from a chat message', (latitude, longitude, point) => {
  expect(toMapPoint({ latitude, longitude })).toEqual(point)
})
