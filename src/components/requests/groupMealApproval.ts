import { requireSingleShopId } from '@/api/chosenShop'
import { getGroupMealDetail } from '@/api/groupMeal'
import type { GroupMealSellerApplication } from '@/api/groupMeal'
import { isSuccess, ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { is } from '@/common/codes'
import { confirm, showAlert } from '@/platform/dialogs'
import { back, onShow, redirect, topPage } from '@/platform/router'

/**
 * Loads the shop's application to sell group meals. Returns undefined if the shop has never applied. Some back ends send an error
 * in this case.
 */
export async function loadGroupMealApplication(): Promise<GroupMealSellerApplication | undefined> {
  const reply = await getGroupMealDetail({ shopId: requireSingleShopId() })
  // An empty body doesn't tell whether the shop has applied, so it counts as an error.
  if (!reply) throw new ReplyError('')
  return (isSuccess(reply) && reply.data) || undefined
}

/**
 * Returns the shop's approved application to sell group meals. If the application is missing, pending or rejected, tells the user
 * and leaves the page.
 */
export async function leaveUnlessGroupMealsApproved(): Promise<GroupMealSellerApplication | undefined> {
  const page = topPage.value
  const meal = await loadGroupMealApplication()
  if (meal && !is(meal.status, 0, 2)) return meal
  // If the user has opened another page meanwhile, a message about group meals would confuse him, so none is shown.
  if (topPage.value !== page) throw new ReplyError('')
  const waits = is(meal?.status, 0)
  if (waits) await showAlert('团餐审核中，请耐心等待')
  const applies = !waits && (await confirm(meal ? '审核未通过' : '团餐未开启，请先申请团餐', '去申请'))
  if (topPage.value !== page) return undefined
  if (applies) redirect('businessPackage/pages/groupMeal/apply')
  else back()
}

/**
 * Leaves the page if the shop isn't allowed to sell group meals. Shows no connection errors, because the list on the page already
 * shows them.
 */
export function useGroupMealApprovalGuard(): void {
  let isChecked = false
  onShow(async () => {
    if (isChecked) return
    isChecked = true
    // The check fails if the connection is lost or the user has opened another page. The check is then repeated when he returns.
    await runWithoutErrorMessages(leaveUnlessGroupMealsApproved).catch(() => (isChecked = false))
  })
}
