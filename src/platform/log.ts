import { shallowReactive } from 'vue'

/** One diagnostic line. Never hand it a token, password, key, code or a record that may hold one. */
export function log(tag: string, ...details: unknown[]): void {
  console.info(`[${tag}]`, ...details)
}

interface Fault {
  /** In epoch milliseconds. */
  time: number
  text: string
}

const FAULTS = 50

/** What has gone wrong in the app itself since it was started, the newest first. */
export const faults = shallowReactive<Fault[]>([])

/** What an error says may quote what people write to each other: the list that they can look at has its name alone. */
export function logFault(message: string, error: unknown): void {
  console.error(message, error)
  faults.unshift({ time: Date.now(), text: `${message} ${error instanceof Error ? error.name : ''}`.trim() })
  faults.splice(FAULTS)
}
