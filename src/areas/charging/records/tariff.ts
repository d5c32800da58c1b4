import { accAdd } from '@/common/amounts'

/** What a kWh costs in a tier of the day: electricity and service, as typed. */
export interface TierFees {
  name: string
  dianfei: string
  fuwufei: string
}

/** A part of the day, and the tier that it is charged by. */
export interface TariffPeriod {
  statetime: string
  endtime: string
  title: string
}

export interface BillingTemplate {
  name: string
  tiers: TierFees[]
  periods: TariffPeriod[]
}

export const tierNames = ['尖', '峰', '平', '谷'] as const

const dayEnd = '24:00'

/** When a period can end: "00:00" to "24:00". */
export const fullHours = Array.from({ length: 25 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`)

const newPeriod = (statetime: string): TariffPeriod => ({ statetime, endtime: dayEnd, title: '' })

export const newBillingTemplate = (): BillingTemplate => ({
  name: '',
  tiers: tierNames.map((name) => ({ name, dianfei: '', fuwufei: '' })),
  periods: [newPeriod('0:00')],
})

/** What the customer pays for a kWh; nothing while a fee is no number or none is known. */
export function tierPricePerKwh({ dianfei, fuwufei }: TierFees): string {
  const fees = [dianfei, fuwufei].filter(Boolean)
  return fees.length && fees.every((fee) => Number(fee) >= 0) ? String(accAdd(dianfei, fuwufei)) : ''
}

/** The next period begins where this one ends. After the last one another follows, unless the day is over. */
export function setPeriodEnd(
  periods: readonly TariffPeriod[],
  index: number,
  endtime: string,
): TariffPeriod[] {
  const follower = periods[index + 1] ?? (endtime === dayEnd ? undefined : newPeriod(endtime))
  return [
    ...periods.slice(0, index),
    { ...periods[index]!, endtime },
    ...(follower ? [{ ...follower, statetime: endtime }] : []),
    ...periods.slice(index + 2),
  ]
}
