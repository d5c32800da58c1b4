import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { GroupMealSaleTime } from '../api/saleTimes'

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
