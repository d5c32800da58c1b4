import { showLoading } from './dialogs'

/** Maximum width in pixels and quality in percent of photos. Phones take photos with far more pixels than a screen can show. */
export const photoSize = { width: 1920, quality: 80 }

/** Scales photos down to the maximum width. Doesn't change small photos, other pictures, and files that can't be scaled. */
export async function scalePhotos(files: readonly File[]): Promise<File[]> {
  const scaled: File[] = []
  // One photo at a time, because a decoded photo can need 200 MB of memory.
  for (const file of files) scaled.push(file.type === 'image/jpeg' ? await scalePhoto(file) : file)
  return scaled
}

async function scalePhoto(file: File): Promise<File> {
  const hideLoading = showLoading('正在处理图片')
  try {
    const photo = await createImageBitmap(file)
    const { width, quality } = photoSize
    if (photo.width <= width) return file
    const height = Math.round((width * photo.height) / photo.width)
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const context = canvas.getContext('2d')!
    context.imageSmoothingQuality = 'high'
    context.drawImage(photo, 0, 0, width, height)
    photo.close()
    const content = await new Promise<Blob | null>((done) => canvas.toBlob(done, file.type, quality / 100))
    return content ? new File([content], file.name, { type: file.type }) : file
  } catch {
    return file
  } finally {
    hideLoading()
  }
}
