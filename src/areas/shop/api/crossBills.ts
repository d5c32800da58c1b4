import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { CrossBill, CrossCardUse } from '../records/crossBill'

/** Shop and month of the requested bills. The month is written as in "2026-12". */
interface ShopAndMonth {
  fromShopId: string
  month: string
}

/** Loads a shop's bills of a month. Each bill covers the card payments between this shop and one other shop. */
export const getPage = (params: Page & ShopAndMonth): Promise<ReplyEnvelope<PagedReply<CrossBill> | null>> =>
  restRequest({ url: '/mall/card/crossbill/page', params })

/** Loads the total amounts that the shop receives from other shops and has to pay to them. */
export const getCrossbillTotal = (
  params: ShopAndMonth,
): Promise<ReplyEnvelope<Pick<CrossBill, 'receiveAmount' | 'copeAmount'> | null>> =>
  restRequest({
    url: '/mall/card/crossbill/total',
    params,
  })

/** Loads the card payments for which shops bill each other. `mode` 1: the shop receives money, -1: the shop has to pay. */
export const getRechargecardUserLogPage = (
  params: Page & ShopAndMonth & { mode: 1 | -1 | '' },
): Promise<ReplyEnvelope<PagedReply<CrossCardUse> | null>> =>
  restRequest({ url: '/mall/rechargecard/use/log/page', params })
