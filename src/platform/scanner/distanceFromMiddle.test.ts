import { expect, test } from 'vitest'
import { distanceFromMiddle } from './distanceFromMiddle'

const image = { width: 1280, height: 720 }

test.each([
  ['a QR code in the middle', [-100, -90, 100, -90, 100, 110, -100, 110], 0],
  ['a rotated QR code', [0, -140, 140, 0, 0, 140, -140, 0], 0],
  ['the same code upside down', [0, 140, -140, 0, 0, -140, 140, 0], 0],
  ['a QR code below the middle', [-100, 80, 100, 80, 100, 280, -100, 280], 80],
  // The decoder only returns the part of a tilted barcode that a horizontal line can read.
  ['a tilted barcode', [-218, -26, 226, -26, 218, 26, -226, 26], 0],
  ['a barcode of which only one line was read', [-218, 15, 226, 15, 226, 15, -218, 15], 15],
  ['a barcode beside the middle', [40, -10, 440, -10, 440, 100, 40, 100], 40],
])('measures the distance of %s', (_, sides, distance) => {
  const corners = [0, 2, 4, 6].map((at) => ({ x: 640 + sides[at]!, y: 360 + sides[at + 1]! }))
  expect(distanceFromMiddle(corners, image)).toBe(distance)
})
