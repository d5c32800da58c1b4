import { log } from './log'

/**
 * Plays a sound once. Other sounds that are still playing continue. Returns false if the browser doesn't allow sounds, because the
 * user hasn't tapped anything in this tab yet.
 */
export function playSound(address: string): boolean {
  const audio = new Audio()
  // Without this, the browser would also download sounds that it doesn't allow.
  audio.preload = 'none'
  audio.src = address
  audio.play().catch((error: Error) => log('audio', error.message))
  return !audio.paused
}
