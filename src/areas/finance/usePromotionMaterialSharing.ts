import { picturesOf } from '@/areas/community/records/post'
import { showNotAvailable } from '@/components/controls/showNotAvailable'
import { useAction } from '@/components/requests/useAction'
import { cleanSharedHtml, htmlToText } from '@/components/richText/richText'
import { copyText } from '@/platform/clipboard'
import { toast } from '@/platform/dialogs'
import { fetchPicture, savePictures } from '@/platform/pictures'
import { canShareText, openShareDialogWithText } from '@/platform/share'
import type { PromotionMaterial } from './records/material'

/** Returns the HTML of a material, as users see and share it. */
export const sharedHtmlOf = ({ content }: PromotionMaterial): string => cleanSharedHtml(content ?? '')

/** Returns the title and the text without HTML tags, because chats would show the tags. */
const textOf = (material: PromotionMaterial) =>
  [material.title, htmlToText(sharedHtmlOf(material))].filter(Boolean).join('\n')

/** Copies the text and saves the pictures to the album, so that the user can share both in other apps. */
async function copyTextAndSavePictures(material: PromotionMaterial) {
  const isCopied = await copyText(textOf(material))
  /** Shows a toast about a problem with the pictures, e.g. "The text was copied, but some pictures couldn't be downloaded". */
  const tell = (word: string) => toast(isCopied ? `复制成功，但${word}` : word)
  const pictures = await Promise.all(
    picturesOf(material).map((address, at) => fetchPicture(address, `素材${at + 1}`).catch(() => undefined)),
  )
  try {
    await savePictures(pictures.filter((picture) => picture !== undefined))
    if (pictures.includes(undefined)) tell('有图片未能下载')
  } catch {
    tell('图片保存失败，请检查相册权限')
  }
}

const shareMaterial = (material: PromotionMaterial) =>
  canShareText() ? openShareDialogWithText(textOf(material)) : showNotAvailable()

export function usePromotionMaterialSharing() {
  const { act, busy } = useAction(copyTextAndSavePictures)
  return { save: act, share: shareMaterial, busy }
}
