import { saveFile } from './files'
import type { LocalFile } from './http'
import { onPhone } from './system'

/** Shows a document, such as a PDF, in whatever the phone has for it. Fails when there is nothing. */
export async function openDocument({ content, url }: LocalFile): Promise<void> {
  if (onPhone) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    const filePath = await saveFile('Cache', content.name || 'document', content)
    await FileOpener.open({ filePath, contentType: content.type })
  } else if (!window.open(url, '_blank')) throw new Error('blocked')
}
