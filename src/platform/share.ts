import { config } from '@/config'
import { copyText } from './clipboard'
import { toast } from './dialogs'
import { awaitSystemScreen } from './foreground'
import { log } from './log'
import { savePictures } from './pictures'
import { pageHash } from './router/address'
import type { PageLocation } from './router/address'
import { saveFile } from './saveFile'
import { isNativeApp } from './system'

/** Lets the user share a picture with another app. Browsers that can't share pictures save the picture instead. */
export const sharePicture = (picture: File) =>
  shareWithErrorToast(async () => {
    const files = [picture]
    if (isNativeApp) {
      const { Share } = await import('@capacitor/share')
      await Share.share({ dialogTitle: '分享', files: [await saveFile('Cache', picture.name, picture)] })
    } else if (navigator.canShare?.({ files })) await navigator.share({ files })
    else if (await savePictures(files)) toast('图片已保存，可发送给客户')
  })

/**
 * Lets the user share the address of the current page or of `page`. Browsers that can't share addresses copy the address instead.
 */
export const sharePage = (title: string, page?: PageLocation) =>
  shareWithErrorToast(async () => {
    // Addresses of the installed app only work on the same phone, so shared links lead to the browser version.
    const app = isNativeApp ? config.webAddress : location.href
    if (!app) return toast('暂未开通分享功能')
    const url = new URL(page ? pageHash(page.route, page.query) : location.hash, app).href
    if (isNativeApp) {
      const { Share } = await import('@capacitor/share')
      await Share.share({ dialogTitle: '分享', title, url })
    } else if (navigator.share) await navigator.share({ title, url })
    else await copyText(url)
  })

/** Whether the user can share a text with another app. Some browsers don't support sharing. */
export const canShareText = (): boolean => isNativeApp || 'share' in navigator

export const openShareDialogWithText = (text: string): Promise<void> =>
  shareWithErrorToast(async () => {
    if (!isNativeApp) return navigator.share({ text })
    const { Share } = await import('@capacitor/share')
    await Share.share({ dialogTitle: '分享', text })
  })

async function shareWithErrorToast(share: () => Promise<void>): Promise<void> {
  try {
    await awaitSystemScreen(share())
  } catch (error) {
    const { name, message } = error as Error
    // The user has cancelled sharing, so there is no error to report.
    if (name === 'AbortError' || /cancel/i.test(message)) return
    log('share', message)
    toast('分享失败，请稍后重试')
  }
}
