import type { ReplyEnvelope } from '@/api/reply'
import { deviceData, feeData, getSiteManageInfo, getTransData, orderData } from './api/chargingPile'
import type { DayOrMonth } from './api/chargingPile'
import { formatExactPercentChange, formatWholePercentChange } from './records/change'
import type { FormatChange } from './records/change'
import type {
  Compared,
  DeviceCountsByState,
  ChargingFeeComparison,
  SiteIncomeSummary,
  ChargingSiteTotals,
  SiteIncomeComparison,
} from './records/site'

type BoardReply<Data> = Promise<ReplyEnvelope<Data | null>>

/** Names of the totals on the dashboard of a charging site. */
export type Total =
  | 'income'
  | 'devices'
  | 'electricity'
  | 'charges'
  | 'minutes'
  | 'monthIncome'
  | 'dayIncome'
  | 'idle'
  | 'charging'
  | 'broken'

/** Requests, field names and labels for the dashboard of a charging site. */
export interface SiteBoard<Totals, Trade> {
  /** Functions that load the totals. Each function loads some of them. */
  loadTotals: readonly ((siteId: string) => BoardReply<Partial<Totals>>)[]
  /** Field names of the totals in the responses. A total without a field is shown as "--". */
  totals: Partial<Record<Total, keyof Totals>>
  /**
   * Whether the section about devices repeats the charging totals (electricity, time, number of charges) from the top of the
   * page.
   */
  repeatsCharges?: boolean
  loadTrade: (siteId: string, unit: DayOrMonth) => BoardReply<Compared<Trade>>
  trade: Record<keyof Trade, string>
  changeText: FormatChange
}

export const managedSiteBoard: SiteBoard<ChargingSiteTotals, NonNullable<SiteIncomeComparison['now']>> = {
  loadTotals: [(siteIds) => getSiteManageInfo({ siteIds })],
  totals: {
    income: 'orderAmount',
    devices: 'deviceQuantity',
    electricity: 'electricity',
    minutes: 'chargingDuration',
    monthIncome: 'currentMonthAmount',
    dayIncome: 'currentMonthAvgAmount',
  },
  repeatsCharges: true,
  loadTrade: (siteIds, type) => getTransData({ siteIds, type }),
  trade: {
    allAmount: '全部收入',
    chargeOrderCount: '充电订单',
    chargeAmount: '充电金额',
    chargeTimes: '充电次数',
    electricity: '累计充电电量',
    chargingDuration: '累计充电时长',
  },
  changeText: formatWholePercentChange,
}

export const currentSiteBoard: SiteBoard<
  SiteIncomeSummary & DeviceCountsByState,
  NonNullable<ChargingFeeComparison['now']>
> = {
  loadTotals: [(siteId) => orderData({ siteId }), (siteId) => deviceData({ siteId })],
  totals: {
    income: 'allAmount',
    devices: 'totalQuantity',
    electricity: 'electricity',
    charges: 'chargeTimes',
    minutes: 'chargingDuration',
    monthIncome: 'monAmount',
    dayIncome: 'monAverageAmount',
    idle: 'idleQuantity',
    charging: 'chargingQuantity',
    broken: 'otherQuantity',
  },
  loadTrade: (siteId, timeUnit) => feeData({ siteId, timeUnit }),
  trade: {
    totalChargingFee: '充电金额',
    totalChargingTimes: '充电次数',
    totalElectricity: '累计充电电量',
    totalChargingHours: '累计充电时长',
  },
  changeText: formatExactPercentChange,
}
