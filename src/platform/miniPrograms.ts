import { queryText } from '@/common/query'
import { toast } from './dialogs'
import { log } from './log'
import { isNativeApp } from './system'

/** Milliseconds to wait for another app to open. */
const TIMEOUT = 3000

/**
 * Waits until another app has opened. Resolves to false after a timeout, because phones report no error if no installed app can
 * open an address.
 */
const hasOtherAppOpened = () =>
  new Promise<boolean>((resolve) => {
    const over = AbortSignal.timeout(TIMEOUT)
    over.onabort = () => resolve(false)
    document.addEventListener('visibilitychange', () => resolve(true), { signal: over })
  })

/** Opens a page of a WeChat mini program. Only works on phones with WeChat. `path` can contain a query. */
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
