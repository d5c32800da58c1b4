import { log } from './log'

/** Plays a sound file once, over others that still sound. */
export function playSound(address: string): void {
  new Audio(address).play().catch((error: Error) => log('audio', error.message))
}
