import type { ReplyEnvelope } from '@/api/reply'
import type { FieldErrors } from '@/common/fieldErrors'
import type { Activity, ActivityApi, Period } from '../api/activities'

/** The parts of the activity editor that differ between the kinds of activities, e.g. flash sales and bargains. */
export interface ActivityForm<Kind extends Activity> {
  /** Initial values of a new activity. */
  blank: Omit<Kind, 'shopId'>
  /** Converts a stored activity for the form. */
  toDraft?: (stored: Kind) => Kind
  /** Returns the errors by field, in the order in which the user sees them. */
  validate: (activity: Kind) => FieldErrors
  save: (activity: Kind, method: 'post' | 'put') => Promise<ReplyEnvelope>
  /** Fetches a page of activities. Also used for loading a single activity. */
  getPage: ActivityApi<Kind>['getPage']
}

export const emptyActivityFields = {
  $enable: '启用',
  enable: '1',
  name: '',
  picUrl: '',
  shareTitle: '',
  skuId: '',
  spuId: '',
  spuName: '',
}

/** Returns an error if the user hasn't chosen goods and one of their SKUs. */
export const validateActivityGoods = ({ spuId, skuId }: Activity): FieldErrors => ({
  [spuId ? 'skuId' : 'spuId']: !skuId && '请选择商品',
})

export function periodProblem({ validBeginTime, validEndTime }: Period): string | false {
  if (!validBeginTime || !validEndTime) return '请选择活动时间'
  return validEndTime <= validBeginTime && '活动结束时间必须晚于开始时间'
}
