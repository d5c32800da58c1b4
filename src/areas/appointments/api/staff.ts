import { restRequest } from '@/api/clients/rest'
import type { Page, ReplyEnvelope } from '@/api/reply'

export { getServiceListList as getServiceList } from '@/areas/goods/api/goods'

/** A worker or a device that the shop can make bookable. */
export interface BookableCandidate {
  id: string
  name: string
}

/** Loads the staff whom customers can't book yet. */
export const getShopuserStaff = (params: {
  shopId: string
}): Promise<ReplyEnvelope<(BookableCandidate & { phone?: string })[] | null>> =>
  restRequest({ url: '/upms/shopuser/staff/noAppoint', params })

/** Loads the shop's devices. Unlike other endpoints, this one spells the parameter `shopID`. */
export const getDevicesList = (
  params: Page & { shopID: string },
): Promise<ReplyEnvelope<BookableCandidate[] | null>> => restRequest({ url: '/iot/devices/list', params })
