/*
 * Provides sample time slots for group meals and sample applications of shops that want to sell
 * them. The slots are built when the module loads, while the applications are built on request
 * because they need the ids of the shops.
 */
import type { Row } from '../../framework/createTable.ts'
import { sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'
import type { Shop } from './shops.ts'

const slotId = sampleIdGenerator('goodssaletime')
/**
 * The order in a tuple is name, type, `beginTime`, `canDeliverableTime`, `endTime`. The last two
 * are easy to swap, but `canDeliverableTime` is a range and `endTime` a single time.
 */
const slots = [
  ['午餐', '1', '10:00:00', '11:00:00-13:00:00', '11:30:00'],
  ['晚餐', '1', '15:30:00', '17:00:00-19:00:00', '17:30:00'],
  ['早会茶歇', '0', '18:00:00', '08:30:00-10:00:00', '08:00:00'],
] as const

export const sampleSaleTimes = slots.map(([name, type, beginTime, canDeliverableTime, endTime]) => ({
  id: slotId(),
  name: name as string,
  type: type as string,
  beginTime: beginTime as string,
  canDeliverableTime: canDeliverableTime as string,
  endTime: endTime as string,
  isChoose: '0',
}))

export interface GroupMealApplication extends Row {
  shopId: string
  restaurantUrls: string[]
  aptitudeUrls: string[]
  remark: string
  /** 0: under review, 1: approved, 2: refused. */
  status: number
  enable: number
  percentageSetting: number
  bootstrapSetup: number
}

/** Status of the sample applications to sell group meals, by index of the shop. 0: under review, 1: approved, 2: refused. */
const reviews: Record<number, number> = { 1: 0, 2: 1, 3: 2 }

/**
 * `sellers` needs at least four shops, because the indexes 1 to 3 are read without a check. The
 * first shop gets no application.
 */
export function sampleGroupMealApplications(sellers: Shop[]): GroupMealApplication[] {
  const id = sampleIdGenerator('groupmeal')
  // `Object.entries` returns the indexes as strings, hence `Number(place)`. `enable` is 1 just for
  // the approved application.
  return Object.entries(reviews).map(([place, status]) => ({
    id: id(),
    shopId: sellers[Number(place)]!.id,
    restaurantUrls: [samplePicturePath('shopfront'), samplePicturePath('shop-restaurant')],
    aptitudeUrls: [samplePicturePath('voucher')],
    remark: '可同时接待 80 人，厨房 60 平方米',
    status,
    enable: status === 1 ? 1 : 0,
    percentageSetting: 0.6,
    bootstrapSetup: 10,
  }))
}
