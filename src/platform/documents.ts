import { saveFile } from './files'
import { onPhone } from './system'

/** The browser shows these in a tab of the app's own origin. In others a script could run there and read the login. */
const harmless = /^(application\/pdf|text\/plain|image\/(?!svg)|audio\/|video\/)/

/** Where the last one stands. It is kept until the next is opened, for it can be saved from its tab. */
let address = ''

/** Shows a document, such as a PDF, in whatever the phone has for it. Fails when there is nothing. */
export async function openDocument(content: File): Promise<void> {
  const { name, type } = content
  if (onPhone) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    const filePath = await saveFile('Cache', name || 'document', content)
    // Without a type the phone goes by the name.
    return FileOpener.open({ filePath, contentType: type.endsWith('octet-stream') ? '' : type })
  }
  URL.revokeObjectURL(address)
  address = URL.createObjectURL(content)
  if (harmless.test(type) && window.open(address, '_blank')) return
  const link = document.createElement('a')
  Object.assign(link, { href: address, download: name }).click()
}
