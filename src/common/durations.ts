import type { Code } from './codes'
import { pad2 } from './dates'

/** Seconds as in "01:02:05"; more than a day goes on in hours. */
export function durationText(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds)) || 0
  return [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60].map(pad2).join(':')
}

/** Of such a text, or of seconds that came as digits; 0 without one. */
export const parseDuration = (duration: Code | null | undefined): number =>
  String(duration ?? '')
    .split(':')
    .reduce((sum, part) => 60 * sum + (Number(part) || 0), 0)
