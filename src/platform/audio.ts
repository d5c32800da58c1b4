import { log } from './log'

/** Plays a sound once. Other sounds that are still playing continue. */
export function playSound(address: string): void {
  new Audio(address).play().catch((error: Error) => log('audio', error.message))
}
