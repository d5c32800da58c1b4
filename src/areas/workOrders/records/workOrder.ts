import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'

export interface OrderedService {
  goods_name?: string | null
  pic_url?: string | null
  payment_price?: Code | null
  quantity?: Code | null
  remark?: string | null
  /** Id of the form that the customer has filled in. */
  from_id?: string | null
}

/** An order for a service, e.g. an installation, a repair or a consultation. */
export interface WorkOrder {
  id: string
  order_no: string
  order_type_name?: string | null
  status: Code
  status_txt?: string | null
  /**
   * Refund status. 0: no refund, 1: requested, 2: refunded, 3: refused. With -1, no refund is shown, but the work is blocked as
   * with 1.
   */
  is_sales?: Code | null
  /** Seconds left for workers to offer a price. */
  end_offer_time?: Code | null
  /** 1: the customer comes to the shop. */
  service_type?: Code | null
  /** 2: online service in a chat. */
  operation_type?: Code | null
  /** 0: no proposal has been submitted yet. */
  is_programme?: Code | null
  /** 1: the worker's proposal must contain a price. */
  pg_quotation?: Code | null
  payment_price?: Code | null
  order_goods?: OrderedService[] | null
  project_name?: string | null
  consignee?: string | null
  tel_num?: string | null
  address_detail?: string | null
  lat?: Code | null
  lng?: Code | null
  appointment_date?: string | null
  appointment_time?: string | null
  user_message?: string | null
  create_time?: string | null
  /** User id of the customer. */
  user_id?: string | null
  worker_id?: string | null
  worker_name?: string | null
  worker_phone_mob?: string | null
  worker_dynamic_address?: string | null
  /** -1: the customer has checked the work and isn't satisfied. */
  user_review_status?: Code | null
  device_sn?: string | null
  /** 0: the form for completing the service has no field for the device number. */
  record_device_sn?: Code | null
}

export const isOnlineService = ({ operation_type }: Pick<WorkOrder, 'operation_type'>): boolean =>
  is(operation_type, 2)

/** Returns the date and time of the appointment. */
export const visitTimeText = ({ appointment_date, appointment_time }: Partial<WorkOrder>): string =>
  [appointment_date, appointment_time].filter(Boolean).join(' ')

/** Returns the worker's name and phone number. */
export const workerText = ({
  worker_name: name,
  worker_phone_mob: phone,
}: Partial<WorkOrder>): string | null | undefined => (phone ? `${name ?? ''}（${phone}）` : name)

/** Returns the customer's name and phone number. Non-breaking spaces keep the number and its brackets on one line. */
export const contactText = (name: string | null | undefined, phone: string | null | undefined): string =>
  [name, phone && `(\u00a0${phone}\u00a0)`].filter(Boolean).join(' ')

/** Returns a short description of an order with its service and customer, e.g. for the subtitle of a form. */
export const describeWorkOrder = ({ order_goods, consignee, tel_num }: Partial<WorkOrder>): string => {
  const service = order_goods?.[0]?.goods_name
  return joinWithCommas(service && `“${service}”`, consignee || tel_num)
}
