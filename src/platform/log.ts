import { shallowReactive } from 'vue'

/** One diagnostic line. Never hand it a token, password, key, code or a record that may hold one. */
export function log(tag: string, ...details: unknown[]): void {
  console.info(`[${tag}]`, ...details)
}

interface LoggedError {
  /** In epoch milliseconds. */
  time: number
  text: string
}

const MAX_ERRORS = 50

/** What has gone wrong in the app itself since it was started, the newest first. */
export const loggedErrors = shallowReactive<LoggedError[]>([])

/** What an error says may quote what people write to each other: the list that they can look at has its name alone. */
export function logError(message: string, error: unknown): void {
  console.error(message, error)
  loggedErrors.unshift({
    time: Date.now(),
    text: `${message} ${error instanceof Error ? error.name : ''}`.trim(),
  })
  loggedErrors.splice(MAX_ERRORS)
}
