/** One diagnostic line. Never hand it a token, password, key, code or a record that may hold one. */
export function log(tag: string, ...details: unknown[]): void {
  console.info(`[${tag}]`, ...details)
}
