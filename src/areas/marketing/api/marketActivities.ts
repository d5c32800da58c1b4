import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/roads/rest'
import type { Page, PagedReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import type { ActivityToSave, MarketActivity } from '../records/marketActivity'

const url = '/mall/marketActivity'

/** 1 brings full reductions and full discounts, 3 second items at half price and free ones. */
export const getPage = (params: Page & { type: 1 | 3; status: number }) =>
  restRequest<PagedReply<MarketActivity>>({ url: `${url}/page`, params, shop: currentShopId })

export const getDetail = (id: string) =>
  restRequest<MarketActivity | null>({ url: path`/mall/marketActivity/${id}` })

export const addActivity = (data: ActivityToSave) => restRequest({ url, method: 'POST', data })

/** Changes an activity, or with the status alone ends it. */
export const editActivity = (data: (ActivityToSave & { id: string }) | { id: string; status: 3 }) =>
  restRequest({ url, method: 'PUT', data })

export const delActivity = (id: string) =>
  restRequest({ url: path`/mall/marketActivity/${id}`, method: 'DELETE' })

/** What was ordered under an activity. */
export interface ActivityFigures {
  orderCount?: Code | null
  totalAmount?: Code | null
}

export const marketActivityData = (id: string) =>
  restRequest<ActivityFigures | null>({
    url: path`/mall/marketActivity/data/${id}`,
    showLoading: true,
  })
