/*
 * Keeps a table of network devices, offers those that are free to rent and accepts new ones. The
 * table is created at registration and belongs to these endpoints alone. Whether a device is free
 * isn't stored in it but derived from the lease orders.
 */
import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginate, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, pickCyclic } from '../../framework/values.ts'
import { devicesWithCustomers } from '../lease/leaseOrder.ts'

const products = [
  { id: '58', name: '车载定位终端' },
  { id: '61', name: '智能温控器' },
  { id: '64', name: '扫码启动控制盒' },
]

const kinds = ['冷藏柜温控器', '榨汁机控制盒', '咖啡机控制盒', '投影仪控制盒']

function sampleIotDevices(shopId: string) {
  const id = sampleIdGenerator('iotdevice')
  // The number in the name goes up after each round through the four kinds: devices 0 to 3 get
  // number 1, device 4 gets number 2.
  return Array.from({ length: 14 }, (_, n) => ({
    id: id(),
    deviceId: `IOT${86420100 + 37 * n}`,
    deviceName: `${pickCyclic(kinds, n)}${1 + Math.floor(n / kinds.length)}号`,
    productId: pickCyclic(products, n + 1).id,
    shopId,
  }))
}

/** Endpoints for network devices, e.g. position trackers and temperature controllers. */
export const iotDeviceEndpoints: EndpointGroup = (api, { leaseOrders, shops }) => {
  const devices = createTable(sampleIotDevices(shops.rows[0]!.id))

  api.get('/qv/product/list', ({ query }) => paginate(products, query))
  // Lists the devices that can be rented out. Devices that a customer is renting now are left out.
  api.get('/qv/devices/list', ({ query }) => {
    // Determined anew on each request, so a device is offered again as soon as the orders no
    // longer count it as rented.
    const away = devicesWithCustomers(leaseOrders.rows)
    return paginate(
      devices.rows.filter((device) => canAccess(device) && !away.has(device.deviceId)),
      query,
    )
  })
  api.post<{ deviceId?: string; name?: string; productId?: number }>(
    '/qv/devices/add',
    ({ body, shopId }) => {
      const { deviceId, name: deviceName = '', productId = '' } = body
      if (!deviceId) refuse('请输入设备编号')
      // Searches the devices of all shops, so a number that another shop uses is refused too.
      if (devices.rows.some((device) => device.deviceId === deviceId)) refuse('设备编号已存在')
      // The product id arrives as a number, but the products have text ids.
      devices.add({ deviceId, deviceName, productId: String(productId), shopId })
    },
  )
}
