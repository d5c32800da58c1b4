import { accAdd } from '@/common/amounts'

/** Prices per kWh for one price level, e.g. for peak hours: electricity fee (`dianfei`) and service fee (`fuwufei`). */
export interface TierFees {
  name: string
  dianfei: string
  fuwufei: string
}

/** Period of the day with its own electricity price. `title` is the name of the price level, e.g. "峰" (peak). */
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

/** Possible end times of a period: "00:00" to "24:00". */
export const fullHours = Array.from({ length: 25 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`)

const newPeriod = (statetime: string): TariffPeriod => ({ statetime, endtime: dayEnd, title: '' })

export const newBillingTemplate = (): BillingTemplate => ({
  name: '',
  tiers: tierNames.map((name) => ({ name, dianfei: '', fuwufei: '' })),
  periods: [newPeriod('0:00')],
})

/** Returns the price per kWh: electricity fee plus service fee. Empty if both fees are missing or one is invalid. */
export function tierPricePerKwh({ dianfei, fuwufei }: TierFees): string {
  const fees = [dianfei, fuwufei].filter(Boolean)
  return fees.length && fees.every((fee) => Number(fee) >= 0) ? String(accAdd(dianfei, fuwufei)) : ''
}

/**
 * Sets the end of a period and moves the start of the next period to the same time. Adds a period if the last one ends before
 * midnight.
 */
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
