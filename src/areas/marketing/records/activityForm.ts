import type { ReplyEnvelope } from '@/api/reply'
import type { FieldErrors } from '@/common/fieldErrors'
import type { Activity, ActivityApi, Period } from '../api/activities'

/** What the editor of one kind of activities has of its own. */
export interface ActivityForm<Kind extends Activity> {
  /** What a new one starts with. */
  blank: Omit<Kind, 'shopId'>
  /** A stored one as the form shows it. */
  toDraft?: (stored: Kind) => Kind
  /** Why a field is refused, in the order in which the user is told. */
  validate: (activity: Kind) => FieldErrors
  save: (activity: Kind, method: 'post' | 'put') => Promise<ReplyEnvelope>
  /** The list: nothing else tells how a stored one stands by now. */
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

/** Goods that have been chosen still lack their sku. */
export const validateActivityGoods = ({ spuId, skuId }: Activity): FieldErrors => ({
  [spuId ? 'skuId' : 'spuId']: !skuId && '请选择商品',
})

export function periodProblem({ validBeginTime, validEndTime }: Period): string | false {
  if (!validBeginTime || !validEndTime) return '请选择活动时间'
  return validEndTime <= validBeginTime && '活动结束时间必须晚于开始时间'
}
