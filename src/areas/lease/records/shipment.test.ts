import { expect, test } from 'vitest'
import { byCourier, byVehicle, emptyShipment, shipmentOf } from './shipment'
import type { ShipmentForm } from './shipment'

const parcel = { logistics_company: '顺丰速运', logistics_no: 'SF10086' }
const complete = { ...parcel, device_type: '61' }
const vehicle = { logistics_company: '城南车队', device_sn: '苏E12345' }

test.each<[typeof byCourier, Partial<ShipmentForm>, string | undefined]>([
  [byCourier, {}, '请选择物流公司'],
  [byCourier, { logistics_company: '顺丰速运' }, '请输入物流单号'],
  [byCourier, parcel, '请选择设备类型'],
  // Devices that were chosen before are not sent.
  [byCourier, { ...parcel, devices: ['A1'] }, '请选择设备类型'],
  [byCourier, { ...parcel, need_worker: true, namesDevices: true }, '请选择安装师傅'],
  [byCourier, { ...complete, namesDevices: true }, '请选择发货设备'],
  [byCourier, { ...complete, need_worker: true }, '请选择安装师傅'],
  [byCourier, complete, undefined],
  [byCourier, { ...parcel, namesDevices: true, devices: ['A1'] }, undefined],
  [byVehicle, {}, '请选择配送公司'],
  [byVehicle, { logistics_company: '城南车队' }, '请输入设备编号'],
  [byVehicle, vehicle, undefined],
])('%o with %o lacks %s', ({ validate }, typed, reason) => {
  expect(Object.values(validate({ ...emptyShipment(), ...typed })).find(Boolean)).toBe(reason)
})

const leftovers = { devices: ['A1', 'B2', 'C3'], device_type: '61', worker_id: '7', seller_note: '轻放' }

test.each<[typeof byCourier, Partial<ShipmentForm>, object]>([
  [byCourier, {}, { device_type: '61', device_sn: '', worker_id: '' }],
  [byCourier, { namesDevices: true }, { device_type: '', device_sn: 'A1,B2,C3', worker_id: '' }],
  [byCourier, { need_worker: true }, { device_sn: '', need_worker: true, worker_id: '7' }],
  [byVehicle, vehicle, { ...vehicle, device_type: '', need_worker: false, worker_id: '' }],
])('%o with %o sends only what is shown', (shipping, typed, sent) => {
  const form = { ...emptyShipment(), ...leftovers, ...typed }
  expect(shipmentOf('1', form, shipping)).toMatchObject({ order_id: '1', seller_note: '轻放', ...sent })
})
