import { stillHere } from '@/api/ask'
import { openAddress, webAddress } from '@/platform/addresses'
import { confirm, loading, toast } from '@/platform/dialogs'
import { openDocument } from '@/platform/documents'
import { download } from '@/platform/http'

/** Fetches a file that a record names, and shows it in whatever the phone has for it. The user reads `what` it is. */
export async function openFile(text: string | null | undefined, what = '文件'): Promise<void> {
  const address = webAddress(text ?? '')
  if (!address) return toast(`${what}无法打开`)

  const isHere = stillHere()
  const done = loading(`正在打开${what}`, { holds: false })
  const file = await download({ url: address })
    .catch(() => undefined)
    .finally(done)
  if (!isHere()) return
  if (!file) return offerOutside(address, what)
  if (file.statusCode !== 200) return toast(`下载${what}失败`)
  await openDocument(file.content).catch(() => toast(`打开${what}失败`, { icon: 'fail' }))
}

/** Many hosts let no app read their files, and everybody open them. */
async function offerOutside(address: string, what: string): Promise<void> {
  const question = `${what}存放在 ${new URL(address).host}，要在浏览器中打开吗？`
  if (await confirm(question, '打开')) await openAddress(address)
}
