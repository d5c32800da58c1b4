import type { Route } from '@/pages'

/** A group of promotion types that share their pages. */
export interface PromotionFamily {
  /** Initial type of new promotions. */
  type: 1 | 3
  /** Promotion types that share the pages `list`, `editor` and `detail`. */
  kinds: readonly { value: number; label: string; hint?: string }[]
  list: Route
  editor: Route
  detail: Route
}

export const reductionFamily: PromotionFamily = {
  type: 1,
  kinds: [
    { value: 1, label: '满减' },
    { value: 2, label: '满折' },
  ],
  list: 'adminPackage/pages/mall/fullDecrement/fullDecrement',
  editor: 'adminPackage/pages/mall/fullDecrement/singleItemMarketing/singleItemMarketing',
  detail: 'adminPackage/pages/mall/fullDecrement/activityDetails/activityDetails',
}

export const halfPriceFamily: PromotionFamily = {
  type: 3,
  kinds: [
    {
      value: 3,
      label: '第二份半价',
      hint: '购买同一个活动商品，第二件即可享受半价。（第三件恢复原价）',
    },
    { value: 4, label: '买一送一', hint: '购买同一个活动商品，第二件0元。（第三件恢复原价）' },
  ],
  list: 'adminPackage/pages/mall/halfPrice/index',
  editor: 'adminPackage/pages/mall/halfPrice/form',
  detail: 'adminPackage/pages/mall/halfPrice/detail',
}
