import { is, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import { isOverMidnight } from '@/common/dates'

/** Opening hours of a shop on one weekday. */
export interface OpenDay {
  /** 1: Monday to 7: Sunday. */
  saleDate: number
  /** Periods as text, e.g. "09:00-14:00,18:00-02:00". */
  businessTime: string
  /** Whether the shop is open on this day. Closed days keep their periods. */
  isChoose: Switch
}

export interface Period {
  start: string
  end: string
}

/** Draft of the opening hours for one or several days. */
export interface PeriodsDraft {
  days: number[]
  /** Weekday to edit. Missing if the user can select several days. */
  only?: number
  periods: Period[]
}

export const weekdays = ['周一', '周二', '周三', '周四', '周五', '周六', '周日'].map((name, at) => ({
  name,
  saleDate: at + 1,
}))

export const newPeriod = (): Period => ({ start: '', end: '' })

export const parsePeriods = ({ businessTime }: Pick<OpenDay, 'businessTime'>): Period[] =>
  businessTime ? businessTime.split(',').map(parsePeriod) : []

function parsePeriod(text: string): Period {
  const [start = '', end = ''] = text.split('-')
  return { start, end }
}

export const serializePeriods = (periods: readonly Period[]): string =>
  periods.map(({ start, end }) => `${start}-${end}`).join(',')

/** Returns a period as shown to users, e.g. "18:00-次日02:00" (until 02:00 on the next day). */
export const periodText = ({ start, end }: Period): string =>
  `${start}-${isOverMidnight(start, end) ? '次日' : ''}${end}`

/** Returns all seven days. Days that aren't stored are added as open days without periods. */
export const toFullWeek = (stored: readonly OpenDay[] | null | undefined): OpenDay[] =>
  weekdays.map(({ saleDate }) => {
    const day = stored?.find((one) => is(one.saleDate, saleDate))
    return {
      ...day,
      saleDate,
      businessTime: day?.businessTime ?? '',
      isChoose: day ? Number(isOn(day.isChoose)) : 1,
    }
  })

export function periodsError({ days, periods }: PeriodsDraft): string | undefined {
  if (!days.length) return '请选择日期'
  if (periods.some(({ start, end }) => !start || !end)) return '请设置时间段'
}
