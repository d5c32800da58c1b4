import { restRequest } from '@/api/clients/rest'
import type { GroupMealSellerApplication } from '@/api/groupMeal'

export const addGroupMeal = (data: GroupMealSellerApplication) =>
  restRequest({ url: '/mall/groupMeal', method: 'POST', data })

/** Fields that are not given stay. */
export const editGroupMeal = (data: GroupMealSellerApplication) =>
  restRequest({ url: '/mall/groupMeal', method: 'PUT', data })
