import type { Code } from './codes'
import { pad2 } from './dates'

/** Formats a number of seconds as "01:02:05". Durations above a day are shown in hours: "25:00:00". */
export function durationText(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds)) || 0
  return [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60].map(pad2).join(':')
}

/** Converts a duration such as "01:02:05" to seconds. Also accepts a number of seconds. Returns 0 for a missing duration. */
export const parseDuration = (duration: Code | null | undefined): number =>
  String(duration ?? '')
    .split(':')
    .reduce((sum, part) => 60 * sum + (Number(part) || 0), 0)
