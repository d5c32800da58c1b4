import { onScopeDispose } from 'vue'

/** Runs when the user comes back to the app, such as from the phone's settings. */
export const onForeground = (run: () => void) => onTurn('visible', run)

/** Runs when the user leaves the app for another one, or puts the phone away. */
export const onBackground = (run: () => void) => onTurn('hidden', run)

function onTurn(to: DocumentVisibilityState, run: () => void): void {
  const listen = () => document.visibilityState === to && run()
  document.addEventListener('visibilitychange', listen)
  onScopeDispose(() => document.removeEventListener('visibilitychange', listen))
}
