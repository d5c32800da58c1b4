import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'

/** What was ordered. */
export interface OrderedService {
  goods_name?: string | null
  pic_url?: string | null
  payment_price?: Code | null
  quantity?: Code | null
  remark?: string | null
  /** The form that the customer has filled in. */
  from_id?: string | null
}

/** A service job: an installation, a repair, a consultation. */
export interface WorkOrder {
  id: string
  order_no: string
  order_type_name?: string | null
  status: Code
  status_txt?: string | null
  /** How far a refund has come: 1 asked for, 2 paid back, 3 refused. With -1, too, the order can't go on. */
  is_sales?: Code | null
  /** For how many seconds more workers can quote a price. */
  end_offer_time?: Code | null
  /** 1: the customer comes to the shop. */
  service_type?: Code | null
  /** 2: served in a chat. */
  operation_type?: Code | null
  /** 0: no scheme has been submitted yet. */
  is_programme?: Code | null
  /** 1: the scheme needs a price. */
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
  /** The customer's account. */
  user_id?: string | null
  worker_id?: string | null
  worker_name?: string | null
  worker_phone_mob?: string | null
  worker_dynamic_address?: string | null
  /** -1: the customer has looked at the work and is not content. */
  user_review_status?: Code | null
  device_sn?: string | null
  /** 0: nobody asks for the device's number. */
  record_device_sn?: Code | null
}

export const isOnlineService = ({ operation_type }: Pick<WorkOrder, 'operation_type'>): boolean =>
  is(operation_type, 2)

/** When the worker is expected. */
export const visitTimeText = ({ appointment_date, appointment_time }: Partial<WorkOrder>): string =>
  [appointment_date, appointment_time].filter(Boolean).join(' ')

/** Who has taken it, with his number. */
export const workerText = ({
  worker_name: name,
  worker_phone_mob: phone,
}: Partial<WorkOrder>): string | null | undefined => (phone ? `${name ?? ''}（${phone}）` : name)

/** A customer at his door. The number is not torn from its brackets. */
export const contactText = (name: string | null | undefined, phone: string | null | undefined): string =>
  [name, phone && `(\u00a0${phone}\u00a0)`].filter(Boolean).join(' ')

/** An order in a question, and above the forms of its steps: the service, and for whom. */
export const describeWorkOrder = ({ order_goods, consignee, tel_num }: Partial<WorkOrder>): string => {
  const service = order_goods?.[0]?.goods_name
  return joinWithCommas(service && `“${service}”`, consignee || tel_num)
}
