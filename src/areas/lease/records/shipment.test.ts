import { expect, test } from 'vitest'
import { courierShipping, vehicleShipping, newShipment, toShipmentPayload } from './shipment'
import type { ShipmentDraft } from './shipment'

const parcel = { logistics_company: '顺丰速运', logistics_no: 'SF10086' }
const complete = { ...parcel, device_type: '61' }
const vehicle = { logistics_company: '城南车队', device_sn: '苏E12345' }

test.each<[typeof courierShipping, Partial<ShipmentDraft>, string | undefined]>([
  [courierShipping, {}, '请选择物流公司'],
  [courierShipping, { logistics_company: '顺丰速运' }, '请输入物流单号'],
  [courierShipping, parcel, '请选择设备类型'],
  // Selected devices only count if `namesDevices` is set. Otherwise, the shop has to select the device type.
  [courierShipping, { ...parcel, devices: ['A1'] }, '请选择设备类型'],
  [courierShipping, { ...parcel, need_worker: true, namesDevices: true }, '请选择安装师傅'],
  [courierShipping, { ...complete, namesDevices: true }, '请选择发货设备'],
  [courierShipping, { ...complete, need_worker: true }, '请选择安装师傅'],
  [courierShipping, complete, undefined],
  [courierShipping, { ...parcel, namesDevices: true, devices: ['A1'] }, undefined],
  [vehicleShipping, {}, '请选择配送公司'],
  [vehicleShipping, { logistics_company: '城南车队' }, '请输入设备编号'],
  [vehicleShipping, vehicle, undefined],
])(
  'with the shipping rules %o and the input %o, the shipment form has the error: %s',
  ({ validate }, typed, reason) => {
    expect(Object.values(validate({ ...newShipment(), ...typed })).find(Boolean)).toBe(reason)
  },
)

const leftovers = { devices: ['A1', 'B2', 'C3'], device_type: '61', worker_id: '7', seller_note: '轻放' }

test.each<[typeof courierShipping, Partial<ShipmentDraft>, object]>([
  [courierShipping, {}, { device_type: '61', device_sn: '', worker_id: '' }],
  [courierShipping, { namesDevices: true }, { device_type: '', device_sn: 'A1,B2,C3', worker_id: '' }],
  [courierShipping, { need_worker: true }, { device_sn: '', need_worker: true, worker_id: '7' }],
  [vehicleShipping, vehicle, { ...vehicle, device_type: '', need_worker: false, worker_id: '' }],
])(
  'with the shipping rules %o and the input %o, sends only the fields that the shipment form shows',
  (shipping, typed, sent) => {
    const form = { ...newShipment(), ...leftovers, ...typed }
    expect(toShipmentPayload('1', form, shipping)).toMatchObject({
      order_id: '1',
      seller_note: '轻放',
      ...sent,
    })
  },
)
