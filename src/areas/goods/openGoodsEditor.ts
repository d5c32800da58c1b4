import { open } from '@/platform/router'
import { isGroupMeal } from './records/goodsSpu'
import type { GoodsSpu } from './records/goodsSpu'

/** Opens the editor for the given goods. Group meals have their own editor, because the usual editor can't keep their sizes. */
export const openGoodsEditor = (goods: GoodsSpu) =>
  isGroupMeal(goods)
    ? open('businessPackage/pages/groupMeal/addGroupMealGoods', { id: goods.id })
    : open('adminPackage/pages/mall/addGoods/index', { edit: true, id: goods.id })
