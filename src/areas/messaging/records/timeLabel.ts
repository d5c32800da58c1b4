import { getRealTime, today } from '@/common/dates'

/** When a message was sent: today its time, else its day. */
export function timeLabel(seconds: number): string {
  const [day = '', time = ''] = getRealTime(seconds).split(' ')
  return day === today() ? time.slice(0, 5) : `${day.slice(5)} `
}
