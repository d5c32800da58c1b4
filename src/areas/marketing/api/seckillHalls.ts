import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { config } from '@/config'
import type { Seckill } from './activities'

/** An hour at which flash sales begin together. */
export interface SeckillHall {
  id: string
  shopId?: string
  hallDate: string
  /** The hour alone, as in "09". */
  hallTime: Code
  enable: Code
}

/** Goods as the chooser leaves them: the mark says that they are taken. */
type ChosenSeckill = Seckill & { disbale: true }

/** Those of the current shop. */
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
