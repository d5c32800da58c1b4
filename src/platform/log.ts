import { shallowReactive } from 'vue'

/** Writes a line to the console. Never pass tokens, passwords, keys, SMS codes, or records that could contain such data. */
export function log(tag: string, ...details: unknown[]): void {
  console.info(`[${tag}]`, ...details)
}

interface LoggedError {
  /** Time of the error in epoch milliseconds. */
  time: number
  text: string
}

const MAX_ERRORS = 50

/** Errors of the app since its start, newest first. Users can see this list. */
export const loggedErrors = shallowReactive<LoggedError[]>([])

/**
 * Logs an error. The list that users can see contains only the error's name, because the error's own message can contain private
 * data.
 */
export function logError(message: string, error: unknown): void {
  console.error(message, error)
  loggedErrors.unshift({
    time: Date.now(),
    text: `${message} ${error instanceof Error ? error.name : ''}`.trim(),
  })
  loggedErrors.splice(MAX_ERRORS)
}
