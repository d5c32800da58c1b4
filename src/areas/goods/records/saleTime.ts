import type { GoodsSaleTime } from '@/api/groupMeal'
import { is } from '@/common/codes'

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

export function saleTimeToSave(draft: SaleTimeDraft): SaleTimeDraft {
  const ends = [draft.$startDeliverable, draft.$endDeliverable]
  return { ...draft, canDeliverableTime: ends.every(Boolean) ? ends.join('-') : '' }
}

export const missingInSaleTime = (draft: SaleTimeDraft) => ({
  name: !draft.name && '请输入 时段名称',
  beginTime: !draft.beginTime && '请选择 预约截止时间',
  canDeliverableTime: !saleTimeToSave(draft).canDeliverableTime && '请选择 预约时间段',
  endTime: !draft.endTime && '请选择 即时单截止时间',
})

/** What a shopkeeper reads about it. */
export const saleTimeFacts = ({ type, beginTime, canDeliverableTime, endTime }: GoodsSaleTime) => ({
  '预约截止：': `${is(type, 0) ? '上一天 ' : ''}${beginTime}`,
  '可选送达时间段：': canDeliverableTime,
  '即时单截止时间：': endTime,
})
