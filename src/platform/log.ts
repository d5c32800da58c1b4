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
 * Returns the first places of an error's stack as "file:line:column". The rest of the stack can contain private data, e.g. the
 * error's message.
 */
const placesInCode = ({ stack = '' }: Error) =>
  Array.from(stack.matchAll(/([\w-]+\.js:\d+:\d+)\)?$/gm), ([, place]) => place).slice(0, 4)

/**
 * Logs an error. The list that users can see contains only the error's name and the places in the code, because the error's own
 * message can contain private data.
 */
export function logError(message: string, error: unknown): void {
  console.error(message, error)
  const details = error instanceof Error ? [error.name, ...placesInCode(error)] : []
  loggedErrors.unshift({ time: Date.now(), text: [message, ...details].join('\n') })
  loggedErrors.splice(MAX_ERRORS)
}
