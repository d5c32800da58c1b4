import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/**
 * An appointment whose QR code was scanned. The back ends use different field names, so each value can be in one of several
 * fields.
 */
export interface ScannedAppointment {
  /** Only appointments with status 2 can be completed by scanning. */
  status: number | string
  shopStaffId?: string
  shopStaff?: string
  staff_name?: string
  shopId?: string
  shop_id?: string
  shopName?: string
  shop_name?: string
  orderId?: string
  order_id?: string
  order_no?: string
  contact?: string
  user_name?: string
  appointTime?: string
  start_time?: string
  createdAt?: string
  created_at?: string
  createTime?: string
  payTime?: string
  pay_time?: string
}

export const appointOrderList = (data: { orderId: string }): Promise<ReplyEnvelope<ScannedAppointment>> =>
  restRequest({ url: '/workorder/appointOrder/detail', data })

/** Picture of an appointment's QR code. The shop scans the code when the customer arrives. */
interface WriteOffCodePicture {
  url: string
}

export const phpAppQrDetail = (data: { orderId: string }): Promise<ReplyEnvelope<WriteOffCodePicture>> =>
  restRequest({ url: '/workorder/appointOrder/qrDetail', data })

export const adminGetShopStaff = (data: {
  shopId: string
}): Promise<ReplyEnvelope<{ staffId: string; staffName: string }[]>> =>
  restRequest({
    url: '/workorder/appointShopStaff/adminGetShopStaff',
    data,
  })

export const writeoffOrder = (appointment: { orderId: string; writeOffUserId: string }) =>
  restRequest({ url: '/workorder/appointOrder/writeOff', method: 'POST', data: appointment })
