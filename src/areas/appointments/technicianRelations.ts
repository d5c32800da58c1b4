import { requireSingleShopId } from '@/api/chosenShop'
import { unwrapWithSuccessToast } from '@/components/requests/useAction'
import { confirm } from '@/platform/dialogs'
import {
  addBlacknameTechnician,
  addCooperateTechnician,
  delBlacknameTechnician,
  delCooperateTechnician,
} from './api/relations'
import type { Technician } from './records/technician'

/** Changes to the relation between a shop and a technician: confirmation texts and request. */
const relationChanges = {
  addPartner: {
    actionText: '建立合作',
    title: '确认建立合作?',
    content: '建立合作关系后本店订单可指定合作技师可抢',
    request: addCooperateTechnician,
  },
  removePartner: {
    actionText: '取消合作',
    title: '确认取消合作?',
    content: '取消合作关系后本店订单技师不可抢',
    request: delCooperateTechnician,
  },
  block: {
    actionText: '拉入黑名单',
    title: '确认拉入黑名单?',
    content: '拉入黑名单后本店订单该技师不可抢',
    request: addBlacknameTechnician,
  },
  unblock: {
    actionText: '取消黑名单',
    title: '确认取消黑名单?',
    content: '取消黑名单后本店订单该技师可抢',
    request: delBlacknameTechnician,
  },
}

export type RelationChange = keyof typeof relationChanges

/**
 * Asks the user for confirmation and changes the relation between the shop and a technician. Returns false if the user cancels.
 */
export async function confirmAndChangeTechnicianRelation(
  change: 'addPartner' | 'removePartner' | 'block' | 'unblock',
  { appoint_id, name }: Partial<Pick<Technician, 'appoint_id' | 'name'>>,
  { actionText, title, content }: { actionText: string; title: string; content: string } = relationChanges[
    change
  ],
): Promise<boolean> {
  const shop_id = requireSingleShopId()
  if (!(await confirm(`${name ?? ''}\n${content}`.trim(), actionText, { title }))) return false
  await unwrapWithSuccessToast(relationChanges[change].request({ shop_id, appoint_id }))
  return true
}
