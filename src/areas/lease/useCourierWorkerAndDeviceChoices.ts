/*
 * Gathers the option lists of the shipping form in one object, each behind its own `useChoices`,
 * so callers can treat them separately.
 */
import { unwrap } from '@/api/reply'
import { orderlogistics } from '@/areas/orders/api/delivery'
import { useChoices } from '@/components/requests/useChoices'
import { getDevicesList, getIotProductList } from './api/iotDevices'
import { getInstallationWorkers } from './api/rent'

/**
 * One request covers rows 1 to 1000; later rows don't become options.
 */
const allRows = { current: 1, size: 1000 }

/** Loads the options for shipping leased goods: couriers, workers, products and devices. */
export const useCourierWorkerAndDeviceChoices = () => ({
  couriers: useChoices(orderlogistics),
  workers: useChoices(getInstallationWorkers),
  products: useChoices(() => getIotProductList(allRows)),
  devices: useChoices(async () => {
    const { records } = (await unwrap(getDevicesList(allRows))) ?? {}
    // `||` also replaces an empty name, so a nameless device shows its id.
    return records?.map(({ deviceId: id, deviceName }) => ({ id, name: deviceName || id }))
  }),
})

export type LeaseShippingChoices = ReturnType<typeof useCourierWorkerAndDeviceChoices>
