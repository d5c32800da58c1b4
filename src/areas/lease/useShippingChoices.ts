/*
 * Bundles four separate `useChoices` sources for shipping, with devices reduced to the pairs of id
 * and name.
 */
import { unwrap } from '@/api/reply'
import { orderlogistics } from '@/areas/orders/api/delivery'
import { useChoices } from '@/components/requests/useChoices'
import { getDevicesList, getIotProductList } from './api/iotDevices'
import { getInstallers } from './api/rent'

const all = { current: 1, size: 1000 }

/** What a shop chooses from when it ships something that it lets. */
export const useShippingChoices = () => ({
  couriers: useChoices(orderlogistics),
  workers: useChoices(getInstallers),
  products: useChoices(() => getIotProductList(all)),
  devices: useChoices(async () => {
    // If the reply holds no data, `records` is undefined and the loader returns undefined instead
    // of throwing.
    const { records } = (await unwrap(getDevicesList(all))) ?? {}
    return records?.map(({ deviceId: id, deviceName }) => ({ id, name: deviceName || id }))
  }),
})

export type ShippingChoices = ReturnType<typeof useShippingChoices>
