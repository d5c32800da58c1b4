import { showLoading } from './dialogs'

/** Maximum width in pixels and quality in percent of photos. Phones take photos with far more pixels than a screen can show. */
export const photoSize = { width: 1920, quality: 80 }

/** Names of pictures that only Apple's browsers can show, e.g. HEIC, which iPhones use for photos. */
const appleFormats = /\.(hei[cf]|tiff?)$/i

/**
 * Scales photos down to the maximum width, and converts Apple's formats to JPEG, so that all users can see them. Doesn't change small
 * photos, other pictures, and files that can't be scaled.
 */
export async function scalePhotos(files: readonly File[]): Promise<File[]> {
  const scaled = [...files]
  // One photo at a time, because a decoded photo can need 200 MB of memory.
  for (const [at, file] of files.entries())
    if (file.type === 'image/jpeg' || appleFormats.test(file.name)) {
      // Each photo has its own indicator, because an indicator says after 8 seconds that the network is slow.
      const hideLoading = showLoading('正在处理图片')
      scaled[at] = await scalePhoto(file).catch(() => file)
      hideLoading()
    }
  return scaled
}

async function scalePhoto(file: File): Promise<File> {
  const photo = await createImageBitmap(file)
  const canvas = document.createElement('canvas')
  try {
    const type = 'image/jpeg'
    const isAppleFormat = appleFormats.test(file.name)
    const width = Math.min(photo.width, photoSize.width)
    if (!isAppleFormat && width === photo.width) return file
    const height = Math.round((width * photo.height) / photo.width)
    Object.assign(canvas, { width, height })
    const context = canvas.getContext('2d')!
    context.imageSmoothingQuality = 'high'
    context.drawImage(photo, 0, 0, width, height)
    const content = await new Promise<Blob | null>((done) =>
      canvas.toBlob(done, type, photoSize.quality / 100),
    )
    // Strongly compressed photos can get larger.
    if (!content || (!isAppleFormat && content.size >= file.size)) return file
    return new File([content], file.name.replace(appleFormats, '.jpg'), { type })
  } finally {
    photo.close()
    // Frees the memory immediately, because older iPhones limit the memory of all canvases.
    canvas.width = 0
  }
}
