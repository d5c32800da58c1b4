import type { Code } from './codes'

/**
 * Rounds an amount to two decimals: 9.405 to 9.41. Other amounts stay as the back end has sent them, e.g. "9.40". Doesn't use the
 * library for decimal arithmetic, because the first page of the app loads without it.
 */
export function roundToCents(amount?: Code | null): Code | null | undefined {
  if (!/\.\d{3,}$/.test(String(amount))) return amount
  // Moves the point in the text, because 100 * 1.005 is slightly less than 100.5.
  const cents = Number(`${amount}e2`)
  return (Math.sign(cents) * Math.round(Math.abs(cents))) / 100
}
