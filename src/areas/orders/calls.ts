/*
 * Opens the dialler for an order's customer or courier, or shows a toast if the order lacks the
 * data.
 */
import { ReplyError } from '@/api/reply'
import { openDialler } from '@/platform/dialler'
import { toast } from '@/platform/dialogs'
import { getMotormanInfo } from './api/delivery'
import type { OrderInfo } from './records/orderInfo'

export const callCustomer = ({ userPhone }: OrderInfo) =>
  userPhone ? openDialler(userPhone) : toast('暂无用户号码')

export async function callRider({ deliveryOrderSn }: OrderInfo) {
  if (!deliveryOrderSn) return toast('暂无接单编号')
  const reply = await getMotormanInfo({ order_sn: deliveryOrderSn })
  // A reply without a phone number counts as failed even if its `status` is 0.
  if (reply.status !== 0 || !reply.data?.phone) throw new ReplyError(reply.msg, reply)
  openDialler(reply.data.phone)
}
