import { queryText } from '@/common/query'
import { toast } from './dialogs'
import { log } from './log'
import { onPhone } from './system'

/** Opens a page of a WeChat mini program, which only phones have. The path may carry a query. */
export function openMiniProgram({ appId, path }: { appId: string; path: string }): void {
  const [page = '', query = ''] = path.split(/\?(.*)/s)
  const parts = { appid: appId, path: page.replace(/^\//, ''), query }
  const address = `weixin://dl/business/?${queryText(parts)}`
  if (onPhone) return location.assign(address)
  log('mini program', address)
  toast('请在手机上使用微信小程序')
}
