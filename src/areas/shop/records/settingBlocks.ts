import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { MergeRules } from '@/common/merge'

/** Delivery settings of a shop: extra pay for couriers, in yuan. */
interface DeliveryBlock {
  rain1Money?: string
  rain2Money?: string
  /** "kg": by weight, "num": by number of pieces. */
  type?: string
  kg1Money?: string
  kg2Money?: string
  num1Money?: string
  num2Money?: string
  timeMoney?: string
}

/** Blocks of settings that are saved for the user's own shop, even if another shop is selected. */
export interface OwnBlocks {
  delivery: DeliveryBlock
  operating: Record<string, Switch>
  orderSet: Record<string, Switch>
}

export interface TakeOutBlock {
  autoOrder?: Switch
  mealTime?: string
  minPrice?: string
  /** Whether take-out is available during all opening hours of the shop. */
  takeOutTime?: Switch
  notice?: string
  noteLabel?: string
  /** Whether customers can order in advance. */
  book?: Switch
  bookMaxDay?: string
  startTime01?: string
  endTime01?: string
  /** `startTime01` and `endTime01` as one text. */
  bookTime?: string
  /** 0: 15 minutes, 1: 30 minutes, 2: 1 hour. */
  bookInterval?: Code
  /** Weekdays from 1 (Monday) to 7 (Sunday). */
  weeks?: Code[] | null
  bookNum?: string
}

export const newTakeOut: TakeOutBlock = {
  takeOutTime: 0,
  bookMaxDay: '',
  startTime01: '',
  endTime01: '',
  bookTime: '',
  bookInterval: 0,
  weeks: [],
  bookNum: '',
}

/** Rules for merging the user's changes with changes that a colleague has saved in the meantime. */
export const takeOutMergeRules: MergeRules = {
  together: [
    ['startTime01', 'endTime01'],
    ['bookInterval', 'bookNum'],
  ],
}

const toSwitchCode = (value: Switch) => Number(isOn(value))

export const toTakeOutPayload = (block: TakeOutBlock): TakeOutBlock => ({
  ...block,
  autoOrder: toSwitchCode(block.autoOrder),
  takeOutTime: toSwitchCode(block.takeOutTime),
  book: toSwitchCode(block.book),
  bookTime: `${block.startTime01 ?? ''}—${block.endTime01 ?? ''}`,
  weeks: [1, 2, 3, 4, 5, 6, 7].filter((day) => block.weeks?.some((one) => is(one, day))),
})
