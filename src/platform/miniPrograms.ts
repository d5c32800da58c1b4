import { queryText } from '@/common/query'
import { toast } from './dialogs'
import { log } from './log'
import { isNativeApp } from './system'

/** Milliseconds after which an app that was asked for would have come. */
const TIMEOUT = 3000

/** Tells whether another app has taken the user over: a phone that knows none for an address says nothing. */
const hasOtherAppOpened = () =>
  new Promise<boolean>((resolve) => {
    const over = AbortSignal.timeout(TIMEOUT)
    over.onabort = () => resolve(false)
    document.addEventListener('visibilitychange', () => resolve(true), { signal: over })
  })

/** Opens a page of a WeChat mini program, which only phones with WeChat have. The path may carry a query. */
export async function openMiniProgram({ appId, path }: { appId: string; path: string }): Promise<void> {
  const [page = '', query = ''] = path.split(/\?(.*)/s)
  const parts = { appid: appId, path: page.replace(/^\//, ''), query }
  const address = `weixin://dl/business/?${queryText(parts)}`
  if (isNativeApp && appId) {
    location.assign(address)
    if (await hasOtherAppOpened()) return
  }
  log('mini program', address)
  toast('当前环境不支持打开小程序')
}
