/** A count as it was typed, if it is one: "1.5" is none, and least of all 15. */
export const countIn = (text: unknown): number | undefined =>
  /^[1-9]\d*$/.test(String(text).trim()) ? Number(text) : undefined
