import { openInAppBrowser, parseWebUrl } from './addresses'
import { confirm, showLoading, toast } from './dialogs'
import { downloadFile } from './http'
import { topPage } from './router'
import { saveFile } from './saveFile'
import { ignoresDownloads, isNativeApp } from './system'

/**
 * File types that are safe to open in a browser tab. Other types could contain scripts that read the login, because the tab has
 * the same origin as the app.
 */
const safeTypes = /^(application\/pdf|text\/plain|image\/(?!svg)|audio\/|video\/)/

/**
 * Whether Android would offer to install the file. Android uses the type that the server returns, or else the file extension. So a
 * file named "photo.jpg" can be an app, too.
 */
const isInstaller = ({ name, type }: File) => /\.apk\b/i.test(name) || type.includes('android.package')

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
    // For files of an unknown type, an empty text is passed. The phone then uses the file extension. With a type such as "*/*",
    // Android would offer all apps, also its installer.
    return FileOpener.open({ filePath, contentType: /octet-stream$|\*/.test(type) ? '' : type })
  }
  URL.revokeObjectURL(lastObjectUrl)
  lastObjectUrl = URL.createObjectURL(file)
  // Browsers that can't show PDF files would save them under the random name of the object URL.
  const canShow = safeTypes.test(type) && (navigator.pdfViewerEnabled !== false || !type.endsWith('pdf'))
  if (canShow && window.open(lastObjectUrl, '_blank')) return
  if (ignoresDownloads) throw new Error('This browser ignores downloads.')
  const link = document.createElement('a')
  Object.assign(link, { href: lastObjectUrl, download: name }).click()
}

/**
 * Opens a file of a back end in a suitable app of the phone, or in a new tab of the browser. Browsers save files that they can't
 * show. `fileKind` names the file in messages.
 * Refuses Android apps, because customers could attach one to a work order.
 */
export async function openFileByUrl(fileUrl: string | null | undefined, fileKind = '文件'): Promise<void> {
  const address = parseWebUrl(fileUrl ?? '')
  if (!address) return toast(`${fileKind}无法打开`)

  if (!isNativeApp && new URL(address).origin !== location.origin) return openFromOtherHost(address, fileKind)

  const page = topPage.value
  const done = showLoading(`正在打开${fileKind}`, { blocksPage: false })
  const file = await downloadFile({ url: address })
    .catch(() => undefined)
    .finally(done)
  if (topPage.value !== page) return
  if (file?.statusCode !== 200) return toast(`下载${fileKind}失败`)
  if (isInstaller(file.content)) return toast(`${fileKind}是应用安装包，已阻止打开`)
  await openDocument(file.content).catch(() => toast(`打开${fileKind}失败`, { icon: 'fail' }))
}

/**
 * Opens a file of another host in a new tab. The app can't download it, because many hosts don't allow that. If the user's tap is
 * too long ago, the browser blocks the tab, and the user has to confirm.
 */
async function openFromOtherHost(address: string, fileKind: string): Promise<void> {
  const tab = window.open(address, '_blank')
  // Otherwise, the other page could replace the app's page. The option "noopener" would hide whether the tab was blocked.
  if (tab) tab.opener = null
  else if (await confirm(`要打开${fileKind}吗？`, '打开')) await openInAppBrowser(address)
}
