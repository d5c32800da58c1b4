import { confirm, isPageBlockedByLoading } from './dialogs'
import { isNativeApp } from './system'

/** Milliseconds in which a server answers on a poor network. */
const TIMEOUT = 8000

const isServerReachable = () =>
  fetch(location.href, { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(TIMEOUT) }).then(
    ({ ok }) => ok,
    () => false,
  )

async function offerRestart(): Promise<void> {
  if (!(await isServerReachable()) || isPageBlockedByLoading()) return
  const question = '这部分内容需要重新打开应用才能加载。请先保存正在填写的内容'
  if (await confirm(question, '重新打开')) location.reload()
}

let openOffer: Promise<void> | undefined

/**
 * A tab can be older than the server: a release takes away the parts of the app that it has not read yet. Many browsers never
 * ask again for one that failed to come either. Both need a new start, which only the user may choose: it ends what he is typing,
 * and a part that is missing for good would have the app start for ever. Installed phones have all parts.
 */
export function offerRestartOnMissingChunks(): void {
  if (isNativeApp) return
  addEventListener('vite:preloadError', () => {
    openOffer ??= offerRestart().finally(() => (openOffer = undefined))
  })
}
