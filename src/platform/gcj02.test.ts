import { expect, test } from 'vitest'
import { toGcj02 } from './gcj02'

test.each([
  ['Shanghai', [31.1774276, 121.5272106], [31.1753039, 121.5315419]],
  ['Shenzhen', [22.543847, 113.912316], [22.5407961, 113.9171765]],
  ['Beijing', [39.911954, 116.377817], [39.9133455, 116.3840472]],
  ['Paris', [48.8584, 2.2945], [48.8584, 2.2945]],
] as const)(
  'converts the position of %s to the coordinates of Chinese maps',
  (_, [latitude, longitude], [north, east]) => {
    const place = toGcj02({ latitude, longitude })
    expect(place.latitude).toBeCloseTo(north, 6)
    expect(place.longitude).toBeCloseTo(east, 6)
  },
)
