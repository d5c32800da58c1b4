import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** What couriers get on top, in yuan. */
interface DeliveryBlock {
  rain1Money?: string
  rain2Money?: string
  /** By weight, "kg", or by pieces, "num". */
  type?: string
  kg1Money?: string
  kg2Money?: string
  num1Money?: string
  num2Money?: string
  timeMoney?: string
}

/** The blocks that are set for the shop that a user belongs to, whichever he works on. */
export interface OwnBlocks {
  delivery: DeliveryBlock
  operating: Record<string, Switch>
  orderSet: Record<string, Switch>
}

export interface TakeOutBlock {
  autoOrder?: Switch
  mealTime?: string
  minPrice?: string
  /** On while take-out has the hours of the shop. */
  takeOutTime?: Switch
  notice?: string
  noteLabel?: string
  /** Whether customers can order ahead. */
  book?: Switch
  bookMaxDay?: string
  startTime01?: string
  endTime01?: string
  /** The two times above as one text. */
  bookTime?: string
  /** 0 a quarter of an hour, 1 half an hour, 2 an hour. */
  bookInterval?: Code
  /** Monday is 1. */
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

const toSwitchCode = (value: Switch) => Number(isOn(value))

export const toTakeOutPayload = (block: TakeOutBlock): TakeOutBlock => ({
  ...block,
  autoOrder: toSwitchCode(block.autoOrder),
  takeOutTime: toSwitchCode(block.takeOutTime),
  book: toSwitchCode(block.book),
  bookTime: `${block.startTime01 ?? ''}—${block.endTime01 ?? ''}`,
  weeks: [1, 2, 3, 4, 5, 6, 7].filter((day) => block.weeks?.some((one) => is(one, day))),
})
