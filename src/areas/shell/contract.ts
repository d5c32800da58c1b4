import { webAddress } from '@/platform/addresses'
import { loading, toast } from '@/platform/dialogs'
import { openDocument } from '@/platform/documents'
import { download } from '@/platform/http'
import { getSignList } from './api/contracts'

/** Shows the contract that the user has signed. */
export async function getMyContract(userId: string): Promise<void> {
  const reply = await getSignList(userId).catch(() => toast('未获取合同'))
  if (reply?.code !== 0 || !reply.data) return
  const address = webAddress(reply.data.list?.[0]?.singning_result_url ?? '')
  if (!address) return toast('暂无签署合同')

  const done = loading('正在打开合同')
  const file = await download({ url: address }).catch(() => toast('下载合同失败'))
  if (file?.statusCode === 200)
    await openDocument(file.content).catch(() => toast('打开合同失败', { icon: 'fail' }))
  done()
}
