import { confirm, isPageBlockedByLoading } from './dialogs'
import { isNativeApp } from './system'

/** Milliseconds to wait for a response of the server on a slow network. */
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
 * Offers a restart if a part of the app can't be loaded. This happens if a new release has removed the part from the server, or
 * after a failed request, which many browsers don't repeat.
 * The app doesn't restart automatically, because the user would lose his input, and a permanently missing part would cause
 * endless restarts. The installed app contains all parts.
 */
export function offerRestartOnMissingChunks(): void {
  if (isNativeApp) return
  addEventListener('vite:preloadError', () => {
    openOffer ??= offerRestart().finally(() => (openOffer = undefined))
  })
}
