import { computed, onScopeDispose, shallowRef } from 'vue'
import { unblockPage } from './dialogs'

function onVisibilityChange(state: DocumentVisibilityState, run: () => void): () => void {
  const listen = () => document.visibilityState === state && run()
  globalThis.document?.addEventListener('visibilitychange', listen)
  return () => globalThis.document?.removeEventListener('visibilitychange', listen)
}

export const isInForeground = (): boolean => document.visibilityState === 'visible'

/** Calls `run` when the user returns to the app, e.g. from the phone's settings. */
export const onForeground = (run: () => void) => onScopeDispose(onVisibilityChange('visible', run))

const visibility = shallowRef(globalThis.document?.visibilityState)
globalThis.document?.addEventListener('visibilitychange', () => (visibility.value = document.visibilityState))

/** Whether the app has opened a screen of the phone, e.g. the camera. */
export const isOnSystemScreen = shallowRef(false)

/** Whether the user is in another app or browser tab, or on a screen of the phone that the app has opened. */
export const isUserAway = computed(() => visibility.value === 'hidden' || isOnSystemScreen.value)

/** Calls `run` when the user leaves the app, but not when the app itself opens a screen of the phone, e.g. the camera. */
export const onBackground = (run: () => void) =>
  onScopeDispose(onVisibilityChange('hidden', () => isOnSystemScreen.value || run()))

/**
 * Waits for a screen of the phone that the app has opened, e.g. the camera. Until then, functions passed to `onBackground` aren't
 * called.
 */
export async function awaitSystemScreen<Result>(result: Promise<Result>): Promise<Result> {
  const blockAgain = unblockPage()
  isOnSystemScreen.value = true
  // Older web views don't report that the user has cancelled the file dialog. So the dialog counts as closed when the user
  // returns to the app.
  const stopListening = onVisibilityChange('visible', () => end())
  function end() {
    isOnSystemScreen.value = false
    stopListening()
  }
  try {
    return await result
  } finally {
    blockAgain()
    end()
  }
}

/**
 * Keeps the screen on until the returned function is called, e.g. during an upload, which iPhones would stop when they lock.
 * Older browsers can't do this, and phones that save energy refuse it.
 */
export function keepScreenOn(): () => void {
  let lock: Promise<WakeLockSentinel | undefined> | undefined
  const request = () => (lock = navigator.wakeLock?.request('screen').catch(() => undefined))
  request()
  // The browser ends the lock when the user leaves the app.
  const stopListening = onVisibilityChange('visible', request)
  return () => {
    stopListening()
    void lock?.then((granted) => granted?.release())
  }
}
