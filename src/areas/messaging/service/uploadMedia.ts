/*
 * Uploads a media file and wraps the returned address in the message content for its type. Videos
 * carry it as `videoUrl`, everything else as `url`.
 */
import { uploadImg } from '@/api/uploads'
import { localFile } from '@/platform/http'
import type { Content } from '../records/chat'
import type { Media } from './messenger'

/** Stores what is sent, and says where it lies. */
export async function uploadMedia(
  { type, file, duration = 0 }: Media,
  onProgress?: (percent: number) => void,
): Promise<Content> {
  const url = await uploadImg(localFile(file), { loadingText: '', quiet: true, onProgress })
  if (type === 'video') return { type, payload: { videoUrl: url } }
  // Only audio keeps its length, rounded to whole units of 1000: 1499 gives 1, 1500 gives 2.
  return type === 'audio'
    ? { type, payload: { url, second: Math.round(duration / 1000) } }
    : { type, payload: { url } }
}
