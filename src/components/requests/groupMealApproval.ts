import { currentShopId } from '@/api/chosenShop'
import { getGroupMealDetail } from '@/api/groupMeal'
import type { GroupMealSellerApplication } from '@/api/groupMeal'
import { isSuccess, ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { is } from '@/common/codes'
import { confirm, showAlert } from '@/platform/dialogs'
import { back, onShow, redirect, topPage } from '@/platform/router'

/** A shop's qualification; nothing for one that has never applied, which some back ends refuse to read. */
export async function loadGroupMealApplication(): Promise<GroupMealSellerApplication | undefined> {
  const reply = await getGroupMealDetail({ shopId: currentShopId() })
  // An empty body says nothing of it.
  if (!reply) throw new ReplyError('')
  return (isSuccess(reply) && reply.data) || undefined
}

/**
 * Group meals ask for a qualification. A page about them is left when its shop has none, has been refused or has to
 * wait; otherwise this brings what has been approved.
 */
export async function leaveUnlessGroupMealsApproved(): Promise<GroupMealSellerApplication | undefined> {
  const page = topPage.value
  const meal = await loadGroupMealApplication()
  if (meal && !is(meal.status, 0, 2)) return meal
  // What the user reads there would be about another page.
  if (topPage.value !== page) throw new ReplyError('')
  const waits = is(meal?.status, 0)
  if (waits) await showAlert('团餐审核中，请耐心等待')
  const applies = !waits && (await confirm(meal ? '审核未通过' : '团餐未开启，请先申请团餐', '去申请'))
  if (topPage.value !== page) return undefined
  if (applies) redirect('businessPackage/pages/groupMeal/apply')
  else back()
}

/** For lists, which load meanwhile: they say themselves when nothing can be reached. */
export function useGroupMealApprovalGuard(): void {
  let isChecked = false
  onShow(async () => {
    if (isChecked) return
    isChecked = true
    // The answer may come when another page lies above, or not at all: then the way back asks again.
    await runWithoutErrorMessages(leaveUnlessGroupMealsApproved).catch(() => (isChecked = false))
  })
}
