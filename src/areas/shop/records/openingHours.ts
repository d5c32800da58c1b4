import { is, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import { isOverMidnight } from '@/common/dates'

/** A day of the week on which a shop is open. */
export interface OpenDay {
  /** From 1 on Monday to 7 on Sunday. */
  saleDate: number
  /** Its periods, as in "09:00-14:00,18:00-02:00". */
  businessTime: string
  /** A day that is off keeps its periods. */
  isChoose: Switch
}

export interface Period {
  start: string
  end: string
}

/** What the periods of several days are set to at once. */
export interface PeriodsDraft {
  days: number[]
  /** The day that is edited alone: no other can be ticked. */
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

/** A period for people to read. */
export const periodText = ({ start, end }: Period): string =>
  `${start}-${isOverMidnight(start, end) ? '次日' : ''}${end}`

/** All seven days. Only those with periods are stored; the others are on. */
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

/** Why periods can't be set like this. */
export function periodsError({ days, periods }: PeriodsDraft): string | undefined {
  if (!days.length) return '请选择日期'
  if (periods.some(({ start, end }) => !start || !end)) return '请设置时间段'
}
