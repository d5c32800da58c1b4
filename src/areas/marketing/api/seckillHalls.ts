import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/roads/rest'
import type { Page, PagedReply } from '@/api/reply'
import type { Code } from '@/common/codes'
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

const url = '/mall/seckillhall'

/** Those of the current shop. */
export const getPage = (params: Page & { descs: 'create_time' }) =>
  restRequest<PagedReply<SeckillHall>>({ url: `${url}/page`, params, shop: shownShopId })

export const putObj = (data: { id: string; enable: 0 | 1 }) => restRequest({ url, method: 'PUT', data })

export const seckillhall = (data: {
  enable: 0 | 1
  hallDate: string
  hallTime: string
  listSeckillInfo: ChosenSeckill[]
}) => restRequest({ url, method: 'POST', data })
