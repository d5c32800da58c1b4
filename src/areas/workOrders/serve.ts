import { Refused, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { readLatest, tryReadLatest } from '@/components/requests/readLatest'
import { unwrapWithToast } from '@/components/requests/useAction'
import { confirm, inform, toast } from '@/platform/dialogs'
import { open } from '@/platform/router'
import { getTopUps, getWorkOrder, workOrderCmd } from './api/workOrders'
import { ownWorker } from './ownWorker'
import { departureFor } from './records/departure'
import type { Departure } from './records/departure'
import { workerWord } from './records/edition'
import { askedWork, isOnline } from './records/workOrder'
import type { WorkOrder } from './records/workOrder'
import { isStopped } from './records/workOrderButtons'
import type { WorkButton } from './records/workOrderButtons'

/** Whoever has ordered without an account has no chat. */
const openChat = ({ user_id }: WorkOrder) =>
  user_id
    ? open('timPackage/pages/TUI-Chat/chat', { conversationID: `C2C${user_id}` })
    : toast('该客户没有账号，无法发消息')

const isSure = (order: WorkOrder) => confirm(`${askedWork(order)}\n是否确认拒绝`, '拒绝')

/** Whoever answers for a worker means the one in his list. By now the order may be somebody else's. */
export async function needSameWorker({ order_no, worker_id }: Pick<WorkOrder, 'order_no' | 'worker_id'>) {
  const { worker } = (await tryReadLatest(() => unwrap(getWorkOrder(order_no)))) ?? {}
  if (worker_id && worker?.id && !is(worker_id, worker.id)) throw new Refused(`工单已派给其他${workerWord}`)
}

/** Gives an order back that was taken or assigned. */
export async function refuseOrder(order: WorkOrder) {
  await needSameWorker(order)
  if (!(await isSure(order))) return
  const reply = await workOrderCmd('WorkerConfirm', { id: order.id, status: '-1' })
  await unwrapWithToast(Promise.resolve(reply && { ...reply, msg: reply.data?.msg ?? reply.msg }))
}

/** Says that the shop doesn't want an order that nobody has taken yet. */
export async function cancelWork(id: string, departure: Departure = { address: '' }) {
  const { id: worker_id } = await ownWorker()
  await unwrap(workOrderCmd('CancelWork', departureFor(id, departure, { worker_id })))
}

export async function turnDown(order: WorkOrder) {
  if (!(await isSure(order))) return
  await cancelWork(order.id)
  toast('操作成功')
}

/** The page on which an order is taken, assigned or quoted for. */
export const openOffer = (order: WorkOrder, mode?: { isOfferMode: 1 }) =>
  open(
    'workOrderPackage/pages/orderReceiving/orderReceiving',
    { id: order.id, order_no: order.order_no, ...mode },
    order,
  )

/** The form, or what has become of those that were sent before: as long as nobody knows which, neither. */
async function askForTopUp(order: WorkOrder) {
  const { id } = order
  const asked = await readLatest(() => unwrap(getTopUps(id)))
  if (!Array.isArray(asked)) throw new Refused('')
  if (asked.length) open('workOrderPackage/pages/applicationResult/applicationResult', { id }, order)
  else open('workOrderPackage/pages/applyReplenishment/applyReplenishment', { id }, { order })
}

/** What a worker does with an order. Most steps have a page of their own. */
const deeds: Record<WorkButton, (order: WorkOrder) => unknown> = {
  导航: ({ address_detail, lat, lng }) =>
    open('adminPackage/pages/navigateToMap/navigateToMap', { type: 0 }, { address_detail, lat, lng }),
  接单: (order) => openOffer(order),
  接单报价: (order) => openOffer(order, { isOfferMode: 1 }),
  确认订单(order) {
    const { id, order_no, worker_id } = order
    open('workOrderPackage/pages/workerConfirm/workerConfirm', { id, order_no, worker_id }, order)
  },
  拒绝: refuseOrder,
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
  联系客户: openChat,
  开始服务: (order) =>
    isOnline(order)
      ? openChat(order)
      : open('workOrderPackage/pages/startService/startService', { id: order.id }, order),
  申请补款: askForTopUp,
  填写动态: (order) => open('workOrderPackage/pages/fillinDynamic/fillinDynamic', { id: order.id }, order),
  继续服务: openChat,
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

/** A refund stops the work, but nobody needs to take an order on that he can still give back. */
const evenIfStopped: readonly WorkButton[] = ['导航', '拒绝', '给TA开方']

const isHeldBack = async (order: WorkOrder) =>
  isStopped(order) && (await inform('该工单存在退款信息，禁止操作'), true)

export async function serve(button: WorkButton, order: WorkOrder) {
  if (evenIfStopped.includes(button) || !(await isHeldBack(order))) await deeds[button](order)
}

/** Why the customer is not content with the work. */
export const openReview = (order: WorkOrder) =>
  open('workOrderPackage/pages/failReason/failReason', { id: order.id }, order)

export async function showReview(order: WorkOrder) {
  if (!(await isHeldBack(order))) openReview(order)
}
