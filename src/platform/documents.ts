import { openInAppBrowser, parseWebUrl } from './addresses'
import { confirm, showLoading, toast } from './dialogs'
import { saveFile } from './files'
import { downloadFile } from './http'
import { topPage } from './router'
import { isNativeApp } from './system'

/** The browser shows these in a tab of the app's own origin. In others a script could run there and read the login. */
const safeTypes = /^(application\/pdf|text\/plain|image\/(?!svg)|audio\/|video\/)/

/** Where the last one stands. It is kept until the next is opened, for it can be saved from its tab. */
let lastObjectUrl = ''

/** Shows a document, such as a PDF, in whatever the phone has for it. Fails when there is nothing. */
export async function openDocument(file: File): Promise<void> {
  const { name, type } = file
  if (isNativeApp) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    const filePath = await saveFile('Cache', name || 'document', file)
    // Without a type the phone goes by the name.
    return FileOpener.open({ filePath, contentType: type.endsWith('octet-stream') ? '' : type })
  }
  URL.revokeObjectURL(lastObjectUrl)
  lastObjectUrl = URL.createObjectURL(file)
  if (safeTypes.test(type) && window.open(lastObjectUrl, '_blank')) return
  const link = document.createElement('a')
  Object.assign(link, { href: lastObjectUrl, download: name }).click()
}

/** Fetches a file that a record names, and shows it in whatever the phone has for it. `fileKind` tells the user what it is. */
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

/** Many hosts let no app read their files, and everybody open them. */
async function offerBrowser(address: string, fileKind: string): Promise<void> {
  const question = `${fileKind}存放在 ${new URL(address).host}，要在浏览器中打开吗？`
  if (await confirm(question, '打开')) await openInAppBrowser(address)
}
