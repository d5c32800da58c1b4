import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { GroupMealSaleTime } from '../api/saleTimes'
import type { MealDraft } from './mealDraft'

/** Data of the form for a new sale time. The form has separate fields for the start and the end of the delivery period. */
export interface SaleTimeDraft extends GroupMealSaleTime {
  $startDeliverable: string
  $endDeliverable: string
}

export const newSaleTime = (type: GroupMealSaleTime['type'] = '1'): SaleTimeDraft => ({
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

/** Returns the details of a sale time as labelled texts for the user. */
export const saleTimeFacts = ({ type, beginTime, canDeliverableTime, endTime }: GroupMealSaleTime) => ({
  '预约截止：': [is(type, 0) && '上一天', beginTime].filter(Boolean).join(' '),
  '可选送达时间段：': canDeliverableTime,
  '即时单截止时间：': endTime,
})

/** Maximum number of sale times that the app loads for a shop. */
export const MAX_SALE_TIMES = 99

/**
 * Returns the sale times that the user can select for a meal. If the shop has more sale times than were loaded, the meal's own
 * sale times are added, so that they stay selectable.
 */
export function completeSaleTimeOptions(
  { saleTime }: Pick<MealDraft, 'saleTime'>,
  loadedSaleTimes: readonly GroupMealSaleTime[],
): readonly GroupMealSaleTime[] {
  if (loadedSaleTimes.length < MAX_SALE_TIMES) return loadedSaleTimes
  const own = saleTime?.saleTimes ?? []
  return [...loadedSaleTimes, ...own.filter(({ id }) => !loadedSaleTimes.some((one) => is(one.id, id!)))]
}

/** Removes a sale time from the meal after the shop has deleted it. */
export function removeSaleTime(meal: MealDraft, id: string): void {
  meal.saleTimeIds = meal.saleTimeIds.filter((one) => !is(one, id))
  const own = meal.saleTime?.saleTimes
  if (own) meal.saleTime = { ...meal.saleTime, saleTimes: own.filter((one) => !is(one.id, id)) }
}
