import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply } from '@/api/reply'
import type { Printer } from '../records/printer'

export const getPrinterList = (data: Page & { shopId: string }) =>
  restRequest<PagedReply<Printer> | null>({ url: '/mall/printer/page', data })

/** Binds a printer to a shop, and with "put" changes how it prints. */
export const addPrinter = (data: Partial<Printer>, method: 'post' | 'put' = 'post') =>
  restRequest({ url: '/mall/printer', method: method.toUpperCase(), data })
