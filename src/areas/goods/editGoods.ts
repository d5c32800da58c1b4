import { open } from '@/platform/router'
import { isGroupMeal } from './records/goodsSpu'
import type { GoodsSpu } from './records/goodsSpu'

/** The usual editor knows nothing of the sizes of a group meal, and would leave one of them. */
export const editGoods = (goods: GoodsSpu) =>
  isGroupMeal(goods)
    ? open('businessPackage/pages/groupMeal/addGroupMealGoods', { id: goods.id })
    : open('adminPackage/pages/mall/addGoods/index', { edit: true, id: goods.id })
