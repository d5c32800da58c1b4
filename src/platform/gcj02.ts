interface Coordinates {
  latitude: number
  longitude: number
}

/**
 * Semi-major axis of the earth in metres, according to the Krasovsky ellipsoid of Chinese maps. `ECCENTRICITY` is the square of
 * the ellipsoid's eccentricity.
 */
const AXIS = 6378245
const ECCENTRICITY = 0.00669342162296594323

/**
 * Converts a GPS position (WGS-84) to the coordinates of Chinese maps (GCJ-02), which are shifted by some hundred metres.
 * Positions outside of China stay the same.
 */
export function toGcj02({ latitude, longitude }: Coordinates): Coordinates {
  const inChina = longitude > 72.004 && longitude < 137.8347 && latitude > 0.8293 && latitude < 55.8271
  if (!inChina) return { latitude, longitude }
  const x = longitude - 105
  const y = latitude - 35
  const both = 0.1 * x * y + wave(20, x * 6) + wave(20, x * 2)
  const north =
    -100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.2 * Math.sqrt(Math.abs(x)) +
    both +
    wave(20, y) +
    wave(40, y / 3) +
    wave(160, y / 12) +
    wave(320, y / 30)
  const east =
    300 +
    x +
    2 * y +
    0.1 * x * x +
    0.1 * Math.sqrt(Math.abs(x)) +
    both +
    wave(20, x) +
    wave(40, x / 3) +
    wave(150, x / 12) +
    wave(300, x / 30)
  const angle = (latitude * Math.PI) / 180
  const curve = 1 - ECCENTRICITY * Math.sin(angle) ** 2
  const degrees = 180 / Math.PI / AXIS
  return {
    latitude: latitude + (north * degrees * curve ** 1.5) / (1 - ECCENTRICITY),
    longitude: longitude + (east * degrees * curve ** 0.5) / Math.cos(angle),
  }
}

const wave = (height: number, at: number) => (height * Math.sin(at * Math.PI) * 2) / 3
