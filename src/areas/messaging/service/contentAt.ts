import type { Content } from '../records/chat'
import type { Media } from './messenger'

/** A picture, a recording or a video as others see it, once it lies at an address. */
export function contentAt(url: string, { type, duration = 0, width, height }: Omit<Media, 'file'>): Content {
  if (type === 'video') return { type, payload: { videoUrl: url } }
  if (type === 'audio') return { type, payload: { url, second: Math.round(duration / 1000) } }
  return { type, payload: { url, width, height } }
}
