import type { MessageContent } from '../records/chat'
import type { OutgoingMedia } from './messenger'

/** Returns the message content for an uploaded picture, recording or video. */
export function mediaContent(
  url: string,
  { type, duration = 0, width, height }: Omit<OutgoingMedia, 'file'>,
): MessageContent {
  if (type === 'video') return { type, payload: { videoUrl: url } }
  if (type === 'audio') return { type, payload: { url, second: Math.round(duration / 1000) } }
  return { type, payload: { url, width, height } }
}
