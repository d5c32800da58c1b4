import { showAlert } from './dialogs'

/** Returns the first `count` pictures that the browser can show. If pictures are left out, a dialog tells the user why. */
export async function keepUsablePictures(files: readonly File[], count = Infinity): Promise<File[]> {
  const usable: File[] = []
  const unusable: string[] = []
  for (const file of files) {
    if (usable.length === count) break
    if (await canBeShown(file)) usable.push(file)
    else unusable.push(`“${file.name}”`)
  }
  const isOverLimit = usable.length + unusable.length < files.length
  const names = unusable.slice(0, 3).join('、') + (unusable.length > 3 ? `等${unusable.length}张图片` : '')
  const reasons = [
    names && `${names}无法显示，可能已损坏或格式不支持。请选择能打开的 JPG 或 PNG 图片。`,
    isOverLimit && `最多可选择${count}张图片，已选取${count}张。`,
  ].filter(Boolean)
  if (reasons.length) await showAlert(reasons.join('\n'))
  return usable
}

async function canBeShown(file: File): Promise<boolean> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  try {
    return await new Promise<boolean>((resolve) => {
      picture.onload = () => resolve(true)
      picture.onerror = () => resolve(false)
    })
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}
