import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Printer } from '../records/printer'

export const getPrinterList = (
  data: Page & { shopId: string },
): Promise<ReplyEnvelope<PagedReply<Printer> | null>> => restRequest({ url: '/mall/printer/page', data })

/** Adds a printer to a shop. If `method` is "put", changes the settings of an existing printer. */
export const addPrinter = (data: Partial<Printer>, method: 'post' | 'put' = 'post') =>
  restRequest({ url: '/mall/printer', method: method.toUpperCase(), data })
