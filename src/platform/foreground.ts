import { onScopeDispose } from 'vue'
import { unblockPage } from './dialogs'

function onVisibilityChange(state: DocumentVisibilityState, run: () => void): () => void {
  const listen = () => document.visibilityState === state && run()
  globalThis.document?.addEventListener('visibilitychange', listen)
  return () => globalThis.document?.removeEventListener('visibilitychange', listen)
}

/** Whether the user can see the app. */
export const isInForeground = (): boolean => document.visibilityState === 'visible'

/** Runs when the user comes back to the app, such as from the phone's settings. */
export const onForeground = (run: () => void) => onScopeDispose(onVisibilityChange('visible', run))

let isOnSystemScreen = false

/** Runs when the user leaves the app by himself. */
export const onBackground = (run: () => void) =>
  onScopeDispose(onVisibilityChange('hidden', () => isOnSystemScreen || run()))

/** For what leads to a screen of the phone and back, such as its camera: whoever goes there has not left the app. */
export async function awaitSystemScreen<Result>(result: Promise<Result>): Promise<Result> {
  isOnSystemScreen = true
  const coverAgain = unblockPage()
  const end = () => (isOnSystemScreen = false)
  // Older web views never say that a choice of files was left.
  const forget = onVisibilityChange('visible', end)
  try {
    return await result
  } finally {
    coverAgain()
    end()
    forget()
  }
}
