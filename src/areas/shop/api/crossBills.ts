import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { CrossBill, CrossCardUse } from '../records/crossBill'

/** Of the shop `fromShopId` in a month, as in "2026-12". */
interface ShopAndMonth {
  fromShopId: string
  month: string
}

/** One bill for each other shop. */
export const getPage = (params: Page & ShopAndMonth): Promise<ReplyEnvelope<PagedReply<CrossBill> | null>> =>
  restRequest({ url: '/mall/card/crossbill/page', params })

/** What the shop is to get and to pay in all. */
export const getCrossbillTotal = (
  params: ShopAndMonth,
): Promise<ReplyEnvelope<Pick<CrossBill, 'receiveAmount' | 'copeAmount'> | null>> =>
  restRequest({
    url: '/mall/card/crossbill/total',
    params,
  })

/** `mode` asks for what the shop is to get with 1, and for what it is to pay with -1. */
export const getRechargecardUserLogPage = (
  params: Page & ShopAndMonth & { mode: 1 | -1 | '' },
): Promise<ReplyEnvelope<PagedReply<CrossCardUse> | null>> =>
  restRequest({ url: '/mall/rechargecard/use/log/page', params })
