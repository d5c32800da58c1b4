import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Printer } from '../records/printer'

export const getPrinterList = (
  data: Page & { shopId: string },
): Promise<ReplyEnvelope<PagedReply<Printer> | null>> => restRequest({ url: '/mall/printer/page', data })

/** Binds a printer to a shop, and with "put" changes how it prints. */
export const addPrinter = (data: Partial<Printer>, method: 'post' | 'put' = 'post') =>
  restRequest({ url: '/mall/printer', method: method.toUpperCase(), data })
