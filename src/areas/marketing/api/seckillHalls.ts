import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { config } from '@/config'
import type { Seckill } from './activities'

/** Date and hour at which several flash sales start together. */
export interface SeckillHall {
  id: string
  shopId?: string
  hallDate: string
  /** Hour without minutes, e.g. "09". */
  hallTime: Code
  enable: Code
}

/** A flash sale selected for a start time. The field `disbale` (misspelled) marks the sale as selected. */
type ChosenSeckill = Seckill & { disbale: true }

/** Fetches the start times of the current shop's flash sales. */
export const getPage = (
  params: Page & { descs?: 'create_time' },
): Promise<ReplyEnvelope<PagedReply<SeckillHall>>> =>
  restRequest({ url: config.endpoints.seckillHalls, params, shop: shownShopId })

export const putObj = (data: Pick<SeckillHall, 'id' | 'enable'>): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: config.endpoints.seckillHall, method: 'PUT', data })

export const seckillhall = (data: {
  enable: 0 | 1
  hallDate: string
  hallTime: string
  listSeckillInfo: ChosenSeckill[]
}): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: config.endpoints.seckillHall, method: 'POST', data })
