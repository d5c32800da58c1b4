import { log } from './log'

const audio = new Audio()
// Without this, the browser would also download sounds that it doesn't allow.
audio.preload = 'none'
// Safari only allows a player to play sounds later if the user's tap has loaded it.
addEventListener('click', () => audio.paused && audio.load(), { once: true })

/**
 * Plays the sound of a notice once. Voice messages continue. Returns false if the browser doesn't allow sounds, because the user
 * hasn't tapped anything in this tab yet.
 */
export function playSound(address: string): boolean {
  audio.src = address
  audio.play().catch((error: Error) => log('audio', error.message))
  return !audio.paused
}
