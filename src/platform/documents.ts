import type { LocalFile } from './http'

/** Shows a document, such as a PDF, in whatever the phone has for it. Fails when there is nothing. */
export async function openDocument(file: LocalFile): Promise<void> {
  if (!window.open(file.url, '_blank')) throw new Error('blocked')
}
