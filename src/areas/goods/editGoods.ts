import { open } from '@/platform/router'
import { isGroupMeal } from './records/goodsSpu'
import type { GoodsSpu } from './records/goodsSpu'

/** Opens the form in which stored goods are changed. Group meals have one of their own. */
export const editGoods = ({ id, ...goods }: Pick<GoodsSpu, 'id' | 'goodsType' | 'subGoodsType'>) =>
  isGroupMeal(goods)
    ? open('businessPackage/pages/groupMeal/addGroupMealGoods', { id })
    : open('adminPackage/pages/mall/addGoods/index', { edit: true, id })
