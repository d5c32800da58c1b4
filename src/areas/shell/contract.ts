import { stillHere } from '@/api/ask'
import { Refused, taken } from '@/api/reply'
import { openAddress, webAddress } from '@/platform/addresses'
import { confirm, loading, toast } from '@/platform/dialogs'
import { openDocument } from '@/platform/documents'
import { download } from '@/platform/http'
import { getSignList } from './api/contracts'

/** Shows the contract that the user has signed. */
export async function getMyContract(userId: string): Promise<void> {
  const signed = await taken(getSignList(userId)).catch((failure: Error) => {
    throw new Refused((failure instanceof Refused && failure.message) || '未获取合同')
  })
  const address = webAddress(signed?.list?.[0]?.singning_result_url ?? '')
  if (!address) return toast('暂无签署合同')

  const isHere = stillHere()
  const done = loading('正在打开合同', { holds: false })
  const file = await download({ url: address })
    .catch(() => undefined)
    .finally(done)
  if (!isHere()) return
  if (!file) return offerOutside(address)
  if (file.statusCode !== 200) return toast('下载合同失败')
  await openDocument(file.content).catch(() => toast('打开合同失败', { icon: 'fail' }))
}

/** Many hosts let no app read their files, and everybody open them. */
async function offerOutside(address: string): Promise<void> {
  const question = `合同存放在 ${new URL(address).host}，要在浏览器中打开吗？`
  if (await confirm(question, '打开')) await openAddress(address)
}
