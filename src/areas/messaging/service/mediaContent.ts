import type { MessageContent } from '../records/chat'
import type { OutgoingMedia } from './messenger'

/** A picture, a recording or a video as others see it, once it lies at an address. */
export function mediaContent(
  url: string,
  { type, duration = 0, width, height }: Omit<OutgoingMedia, 'file'>,
): MessageContent {
  if (type === 'video') return { type, payload: { videoUrl: url } }
  if (type === 'audio') return { type, payload: { url, second: Math.round(duration / 1000) } }
  return { type, payload: { url, width, height } }
}
