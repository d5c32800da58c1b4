import { openInAppBrowser, parseWebUrl } from './addresses'
import { confirm, showLoading, toast } from './dialogs'
import { saveFile } from './files'
import { downloadFile } from './http'
import { topPage } from './router'
import { isNativeApp } from './system'

/**
 * File types that are safe to open in a browser tab. Other types could contain scripts that read the login, because the tab has
 * the same origin as the app.
 */
const safeTypes = /^(application\/pdf|text\/plain|image\/(?!svg)|audio\/|video\/)/

/**
 * Object URL of the last opened document. Kept until the next document is opened, because the user can still save the document
 * from its tab.
 */
let lastObjectUrl = ''

/** Opens a document, e.g. a PDF, in a suitable app of the phone, or in the browser. Fails if there is no suitable app. */
export async function openDocument(file: File): Promise<void> {
  const { name, type } = file
  if (isNativeApp) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    const filePath = await saveFile('Cache', name || 'document', file)
    // For files of an unknown type, an empty text is passed. The phone then uses the file extension.
    return FileOpener.open({ filePath, contentType: type.endsWith('octet-stream') ? '' : type })
  }
  URL.revokeObjectURL(lastObjectUrl)
  lastObjectUrl = URL.createObjectURL(file)
  if (safeTypes.test(type) && window.open(lastObjectUrl, '_blank')) return
  const link = document.createElement('a')
  Object.assign(link, { href: lastObjectUrl, download: name }).click()
}

/** Downloads a file and opens it in a suitable app of the phone. `fileKind` names the file in messages. */
export async function downloadAndOpenFile(
  fileUrl: string | null | undefined,
  fileKind = '文件',
): Promise<void> {
  const address = parseWebUrl(fileUrl ?? '')
  if (!address) return toast(`${fileKind}无法打开`)

  const page = topPage.value
  const done = showLoading(`正在打开${fileKind}`, { blocksPage: false })
  const file = await downloadFile({ url: address })
    .catch(() => undefined)
    .finally(done)
  if (topPage.value !== page) return
  if (!file) return offerBrowser(address, fileKind)
  if (file.statusCode !== 200) return toast(`下载${fileKind}失败`)
  await openDocument(file.content).catch(() => toast(`打开${fileKind}失败`, { icon: 'fail' }))
}

/** Offers to open a file in the browser. Needed for the many hosts that don't allow apps to download their files. */
async function offerBrowser(address: string, fileKind: string): Promise<void> {
  const question = `${fileKind}存放在 ${new URL(address).host}，要在浏览器中打开吗？`
  if (await confirm(question, '打开')) await openInAppBrowser(address)
}
