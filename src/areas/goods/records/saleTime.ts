import type { GoodsSaleTime } from '@/api/groupMeal'
import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MealDraft } from './mealDraft'

/** A new sale time in its form, with the ends of the time in which it is delivered. */
export interface SaleTimeDraft extends GoodsSaleTime {
  $startDeliverable: string
  $endDeliverable: string
}

export const newSaleTime = (type: GoodsSaleTime['type'] = '1'): SaleTimeDraft => ({
  type,
  ...{ name: '', beginTime: '', canDeliverableTime: '', endTime: '', isChoose: '0' },
  ...{ $startDeliverable: '', $endDeliverable: '' },
})

export function toSaleTimePayload(draft: SaleTimeDraft): SaleTimeDraft {
  const ends = [draft.$startDeliverable, draft.$endDeliverable]
  return { ...draft, canDeliverableTime: ends.every(Boolean) ? ends.join('-') : '' }
}

export const validateSaleTime = (draft: SaleTimeDraft): FieldErrors => ({
  name: !draft.name && '请输入 时段名称',
  beginTime: !draft.beginTime && '请选择 预约截止时间',
  canDeliverableTime: !toSaleTimePayload(draft).canDeliverableTime && '请选择 预约时间段',
  endTime: !draft.endTime && '请选择 即时单截止时间',
})

/** What a shopkeeper reads about it. */
export const saleTimeFacts = ({ type, beginTime, canDeliverableTime, endTime }: GoodsSaleTime) => ({
  '预约截止：': [is(type, 0) && '上一天', beginTime].filter(Boolean).join(' '),
  '可选送达时间段：': canDeliverableTime,
  '即时单截止时间：': endTime,
})

/** How many are read. */
export const MAX_SALE_TIMES = 99

/**
 * What a meal can be given: the sale times that were read, and, where there may be more of them, those that it has already.
 * Of a shorter list, what it lacks was deleted.
 */
export function availableSaleTimes(
  { saleTime }: Pick<MealDraft, 'saleTime'>,
  shopSaleTimes: readonly GoodsSaleTime[],
): readonly GoodsSaleTime[] {
  if (shopSaleTimes.length < MAX_SALE_TIMES) return shopSaleTimes
  const own = saleTime?.saleTimes ?? []
  return [...shopSaleTimes, ...own.filter(({ id }) => !shopSaleTimes.some((one) => is(one.id, id!)))]
}

/** The shop has deleted a sale time: the meal has it no more either. */
export function removeSaleTime(meal: MealDraft, id: string): void {
  meal.saleTimeIds = meal.saleTimeIds.filter((one) => !is(one, id))
  const own = meal.saleTime?.saleTimes
  if (own) meal.saleTime = { ...meal.saleTime, saleTimes: own.filter((one) => !is(one.id, id)) }
}
