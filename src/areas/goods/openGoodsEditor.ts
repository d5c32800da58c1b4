import { open } from '@/platform/router'
import { isGroupMeal } from './records/goodsSpu'
import type { GoodsSpu } from './records/goodsSpu'

/** Group meals have an editor of their own, as the usual one would keep only one of their sizes. */
export const openGoodsEditor = (goods: GoodsSpu) =>
  isGroupMeal(goods)
    ? open('businessPackage/pages/groupMeal/addGroupMealGoods', { id: goods.id })
    : open('adminPackage/pages/mall/addGoods/index', { edit: true, id: goods.id })
