import { onScopeDispose } from 'vue'

/** Runs when the user comes back to the app, such as from the phone's settings. */
export function onForeground(run: () => void): void {
  const listen = () => document.visibilityState === 'visible' && run()
  document.addEventListener('visibilitychange', listen)
  onScopeDispose(() => document.removeEventListener('visibilitychange', listen))
}
