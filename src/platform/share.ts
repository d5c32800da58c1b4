import { toast } from './dialogs'
import { saveFile } from './files'
import { log } from './log'
import { savePicture } from './pictures'
import { onPhone } from './system'

/** Lets the user hand a picture to another app. A browser that knows none saves it. */
export async function sharePicture(picture: File): Promise<void> {
  const files = [picture]
  try {
    if (onPhone) {
      const { Share } = await import('@capacitor/share')
      await Share.share({ dialogTitle: '分享', files: [await saveFile('Cache', picture.name, picture)] })
    } else if (navigator.canShare?.({ files })) await navigator.share({ files })
    else {
      await savePicture(picture)
      toast('图片已保存，可发送给客户')
    }
  } catch (error) {
    const { name, message } = error as Error
    // The user has left it.
    if (name === 'AbortError' || /cancel/i.test(message)) return
    log('share', message)
    toast('分享失败，请稍后重试')
  }
}
