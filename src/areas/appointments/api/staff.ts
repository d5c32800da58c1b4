import { restRequest } from '@/api/clients/rest'
import type { Page, ReplyEnvelope } from '@/api/reply'

export { getServiceListList as getServiceList } from '@/areas/goods/api/goods'

/** What a shop can make bookable. */
export interface BookableCandidate {
  id: string
  name: string
}

/** The staff whom customers cannot book yet. */
export const getShopuserStaff = (params: {
  shopId: string
}): Promise<ReplyEnvelope<(BookableCandidate & { phone?: string })[] | null>> =>
  restRequest({ url: '/upms/shopuser/staff/noAppoint', params })

/** A device service: it has another spelling for the shop. */
export const getDevicesList = (
  params: Page & { shopID: string },
): Promise<ReplyEnvelope<BookableCandidate[] | null>> => restRequest({ url: '/iot/devices/list', params })
