import { onScopeDispose } from 'vue'
import { releasePage } from './dialogs'

function listenTo(state: DocumentVisibilityState, run: () => void): () => void {
  const listen = () => document.visibilityState === state && run()
  globalThis.document?.addEventListener('visibilitychange', listen)
  return () => globalThis.document?.removeEventListener('visibilitychange', listen)
}

/** Whether the user can see the app. */
export const isInForeground = () => document.visibilityState === 'visible'

/** Runs when the user comes back to the app, such as from the phone's settings. */
export const onForeground = (run: () => void) => onScopeDispose(listenTo('visible', run))

let isSent = false

/** Runs when the user leaves the app by himself. */
export const onBackground = (run: () => void) => onScopeDispose(listenTo('hidden', () => isSent || run()))

/** For what leads to a screen of the phone and back, such as its camera: whoever goes there has not left the app. */
export async function outside<Result>(result: Promise<Result>): Promise<Result> {
  isSent = true
  const coverAgain = releasePage()
  const end = () => (isSent = false)
  // Older web views never say that a choice of files was left.
  const forget = listenTo('visible', end)
  try {
    return await result
  } finally {
    coverAgain()
    end()
    forget()
  }
}
