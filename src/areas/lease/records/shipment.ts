import type { FieldErrors } from '@/common/fieldErrors'
import type { LeaseShipment } from './leaseOrder'

const emptyShipmentFields: Omit<LeaseShipment, 'order_id'> = {
  logistics_company: '',
  logistics_no: '',
  device_type: '',
  device_sn: '',
  need_worker: false,
  worker_id: '',
  need_bind: false,
  seller_note: '',
  car_number: '',
  shpping_phone_mob: '',
  worker_name: '',
}

/** Data of the shipment form. If `namesDevices` is set, the shop selects the shipped devices, otherwise only their type. */
export type ShipmentDraft = typeof emptyShipmentFields & { namesDevices: boolean; devices: string[] }

export const newShipment = (namesDevices = false): ShipmentDraft => ({
  ...emptyShipmentFields,
  namesDevices,
  devices: [],
})

interface ShippingMethod {
  /** Returns the errors by field, in the order in which the user sees them. */
  validate: (form: ShipmentDraft) => FieldErrors
  /** Returns the values of the visible fields. Values of hidden fields aren't sent. */
  toFields: (form: ShipmentDraft) => Partial<LeaseShipment>
}

export const courierShipping: ShippingMethod = {
  validate: (form) => ({
    logistics_company: !form.logistics_company && '请选择物流公司',
    logistics_no: !form.logistics_no && '请输入物流单号',
    device_type: !form.namesDevices && !form.device_type && '请选择设备类型',
    worker_id: form.need_worker && !form.worker_id && '请选择安装师傅',
    devices: form.namesDevices && !form.devices.length && '请选择发货设备',
  }),
  toFields: ({ logistics_company, logistics_no, need_worker, need_bind, ...form }) => ({
    ...{ logistics_company, logistics_no, need_worker, need_bind },
    ...(form.namesDevices ? { device_sn: form.devices.join() } : { device_type: form.device_type }),
    ...(need_worker && { worker_id: form.worker_id }),
  }),
}

/** Shipping rules for vehicles. A delivery company brings the vehicle, sometimes together with an operator. */
export const vehicleShipping: ShippingMethod = {
  validate: (form) => ({
    logistics_company: !form.logistics_company && '请选择配送公司',
    device_sn: !form.device_sn && '请输入设备编号',
  }),
  toFields: ({ logistics_company, car_number, shpping_phone_mob, device_sn, worker_name }) => ({
    ...{ logistics_company, car_number, shpping_phone_mob, device_sn, worker_name },
  }),
}

export const toShipmentPayload = (
  order_id: string,
  form: ShipmentDraft,
  { toFields }: ShippingMethod,
): LeaseShipment => ({
  ...emptyShipmentFields,
  ...toFields(form),
  seller_note: form.seller_note,
  order_id,
})
