import { toast } from './dialogs'
import { saveFile } from './files'
import { onPhone } from './system'

/** Lets the user hand a picture to another app. */
export async function sharePicture(picture: File): Promise<void> {
  const files = [picture]
  try {
    if (onPhone) {
      const { Share } = await import('@capacitor/share')
      await Share.share({ dialogTitle: '分享', files: [await saveFile('Cache', picture.name, picture)] })
    } else if (navigator.canShare?.({ files })) await navigator.share({ files })
    else toast('当前浏览器不支持分享，请长按图片保存')
  } catch (error) {
    const { name, message } = error as Error
    // The user has left it.
    if (name !== 'AbortError' && !/cancel/i.test(message)) toast('分享失败，请长按图片保存')
  }
}
