import { quietly } from '@/api/ask'
import { currentShopId } from '@/api/chosenShop'
import { getGroupMealDetail } from '@/api/groupMeal'
import type { GroupMeal } from '@/api/groupMeal'
import { isTaken, Refused } from '@/api/reply'
import { is } from '@/common/codes'
import { confirm, inform } from '@/platform/dialogs'
import { back, redirect, topPage } from '@/platform/router'

/**
 * Group meals ask for a qualification. A page about them is left when its shop has none, or has to wait for it; otherwise
 * this brings what has been approved.
 */
export async function checkGroupMeal(): Promise<GroupMeal | undefined> {
  const page = topPage.value
  const reply = await getGroupMealDetail({ shopId: currentShopId() })
  if (!reply) throw new Refused('')
  const meal = isTaken(reply) ? reply.data : undefined
  if (meal && !is(meal.status, 0)) return meal
  if (topPage.value !== page) return undefined
  const applies = !meal && (await confirm('团餐未开启，请先申请团餐', '去申请'))
  if (meal) await inform('团餐审核中，请耐心等待')
  if (topPage.value !== page) return undefined
  if (applies) redirect('businessPackage/pages/groupMeal/apply')
  else back()
}

/** For lists, which load meanwhile: they say themselves when nothing can be reached. */
export const guardGroupMeal = () => void quietly(checkGroupMeal).catch(() => undefined)
