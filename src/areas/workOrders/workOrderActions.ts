import { ReplyError, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { clearStepDraft } from '@/components/forms/useStepDraft'
import { loadBeforeAction, tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { unwrapWithSuccessToast } from '@/components/requests/useAction'
import { confirm, showAlert, toast } from '@/platform/dialogs'
import { open } from '@/platform/router'
import { getTopUpRequests, getWorkOrder, sendWorkOrderCommand } from './api/workOrders'
import { loadOwnWorker } from './loadOwnWorker'
import { toDeparturePayload } from './records/departure'
import type { Departure } from './records/departure'
import { workerTitle } from './records/edition'
import { describeWorkOrder, isOnlineService } from './records/workOrder'
import type { WorkOrder } from './records/workOrder'
import { isBlockedByRefund } from './records/workOrderButtons'
import type { WorkButton } from './records/workOrderButtons'

/** Opens the chat with the customer. Customers who ordered without an account have no chat. */
const openCustomerChat = ({ user_id }: WorkOrder) =>
  user_id
    ? open('timPackage/pages/TUI-Chat/chat', { conversationID: `C2C${user_id}` })
    : toast('该客户没有账号，无法发消息')

const confirmRefusal = (order: WorkOrder) => confirm(`${describeWorkOrder(order)}\n是否确认拒绝`, '拒绝')

/** Throws if the order has been assigned to another worker since the list was loaded. */
export async function requireSameWorker({ order_no, worker_id }: Pick<WorkOrder, 'order_no' | 'worker_id'>) {
  const { worker } = (await tryLoadBeforeAction(() => unwrap(getWorkOrder(order_no)))) ?? {}
  if (worker_id && worker?.id && !is(worker_id, worker.id))
    throw new ReplyError(`工单已派给其他${workerTitle}`)
}

/** Asks for confirmation and declines an order that was accepted by or assigned to a worker. */
export async function declineAssignmentAfterConfirm(order: WorkOrder): Promise<void> {
  if (!(await confirmRefusal(order))) return
  // Checked after the question, because the shop can assign the order to somebody else while the question is open.
  await requireSameWorker(order)
  const reply = await sendWorkOrderCommand('WorkerConfirm', { id: order.id, status: '-1' })
  await unwrapWithSuccessToast(Promise.resolve(reply && { ...reply, msg: reply.data?.msg ?? reply.msg }))
  clearStepDraft('WorkerConfirm', order.id)
}

/** Rejects an order that no worker has accepted yet. */
export async function rejectOpenOrder(id: string, departure: Departure = { address: '' }) {
  const { id: worker_id } = await loadOwnWorker()
  await unwrap(sendWorkOrderCommand('CancelWork', toDeparturePayload(id, departure, { worker_id })))
  clearStepDraft('quote', id)
}

export async function confirmAndRejectOpenOrder(order: WorkOrder) {
  if (!(await confirmRefusal(order))) return
  await rejectOpenOrder(order.id)
  toast('操作成功')
}

/** Opens the page for accepting an order, assigning a worker or offering a price. */
export const openTakeOrderPage = (order: WorkOrder, mode?: { isOfferMode: 1 }) =>
  open(
    'workOrderPackage/pages/orderReceiving/orderReceiving',
    { id: order.id, order_no: order.order_no, ...mode },
    order,
  )

/**
 * Opens the list of payment requests. If there are none yet, opens the form for a new request. Throws if the requests can't be
 * loaded.
 */
async function openTopUpFormOrList(order: WorkOrder) {
  const { id } = order
  const topUpRequests = await loadBeforeAction(() => unwrap(getTopUpRequests(id)))
  if (!Array.isArray(topUpRequests)) throw new ReplyError('')
  if (topUpRequests.length) open('workOrderPackage/pages/applicationResult/applicationResult', { id }, order)
  else open('workOrderPackage/pages/applyReplenishment/applyReplenishment', { id }, { order })
}

/** Actions of the buttons for a work order. Most of them open a page. */
const buttonActions: Record<WorkButton, (order: WorkOrder) => unknown> = {
  导航: ({ address_detail, lat, lng }) =>
    open('adminPackage/pages/navigateToMap/navigateToMap', { type: 0 }, { address_detail, lat, lng }),
  接单: (order) => openTakeOrderPage(order),
  接单报价: (order) => openTakeOrderPage(order, { isOfferMode: 1 }),
  确认订单(order) {
    const { id, order_no, worker_id } = order
    open('workOrderPackage/pages/workerConfirm/workerConfirm', { id, order_no, worker_id }, order)
  },
  拒绝: declineAssignmentAfterConfirm,
  提交方案(order) {
    const { id, pg_quotation, worker_id } = order
    open(
      'workOrderPackage/pages/submitScheme/submitScheme',
      { id, pg_quotation: pg_quotation ?? '', worker_id },
      { order },
    )
  },
  方案进度(order) {
    const { id, pg_quotation } = order
    open('workOrderPackage/pages/viewScheme/viewScheme', { id, pg_quotation: pg_quotation ?? '' }, order)
  },
  联系客户: openCustomerChat,
  开始服务: (order) =>
    isOnlineService(order)
      ? openCustomerChat(order)
      : open('workOrderPackage/pages/startService/startService', { id: order.id }, order),
  申请补款: openTopUpFormOrList,
  填写动态: (order) => open('workOrderPackage/pages/fillinDynamic/fillinDynamic', { id: order.id }, order),
  继续服务: openCustomerChat,
  给TA开方: () => toast('功能开发中'),
  完成服务(order) {
    const { id, device_sn, record_device_sn } = order
    open(
      'workOrderPackage/pages/completeTheService/completeTheService',
      { id, record_device_sn: device_sn || 0, showDevice: record_device_sn ?? '' },
      order,
    )
  },
  验收确认: (order) => {
    const { id, order_no } = order
    open('workOrderPackage/pages/acceptanceConfirm/acceptanceConfirm', { id, order_no }, order)
  },
}

/** Buttons that work even while a refund request blocks the order, e.g. "拒绝" (decline). */
const allowedDuringRefund: readonly WorkButton[] = ['导航', '拒绝', '给TA开方']

const informIfBlockedByRefund = async (order: WorkOrder) =>
  isBlockedByRefund(order) && (await showAlert('该工单存在退款信息，禁止操作'), true)

export async function runButtonAction(button: WorkButton, order: WorkOrder) {
  if (allowedDuringRefund.includes(button) || !(await informIfBlockedByRefund(order)))
    await buttonActions[button](order)
}

/** Opens the page that shows why the customer isn't satisfied with the work. */
export const openCustomerComplaint = (order: WorkOrder) =>
  open('workOrderPackage/pages/failReason/failReason', { id: order.id }, order)

export async function openCustomerComplaintUnlessBlocked(order: WorkOrder) {
  if (!(await informIfBlockedByRefund(order))) openCustomerComplaint(order)
}
