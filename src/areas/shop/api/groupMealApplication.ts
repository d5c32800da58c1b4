import { restRequest } from '@/api/clients/rest'
import type { GroupMealSellerApplication } from '@/api/groupMeal'

export const addGroupMeal = (data: GroupMealSellerApplication) =>
  restRequest({ url: '/mall/groupMeal', method: 'POST', data })

/** Changes an application to sell group meals. Missing fields keep their values. */
export const editGroupMeal = (data: GroupMealSellerApplication) =>
  restRequest({ url: '/mall/groupMeal', method: 'PUT', data })
