import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { FreightTemplate } from '../records/freightTemplate'

/** Text to find in the names of templates. The back end expects it in the field `id`. */
type NameSearchText = string

/** Fetches a page of freight templates. */
export const getFreighttemplat = (
  params: Page & { shopId?: string; id?: NameSearchText },
): Promise<ReplyEnvelope<PagedReply<FreightTemplate>>> =>
  restRequest({ url: '/mall/freighttemplat/page', params })

export const getFreighttemplatDetail = (id: string): Promise<ReplyEnvelope<FreightTemplate | null>> =>
  restRequest({ url: path`/mall/freighttemplat/${id}` })

export const addFreighttemplat = (data: Omit<FreightTemplate, 'id'>): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/freighttemplat', method: 'POST', data })

export const editFreighttemplat = (data: FreightTemplate): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/freighttemplat', method: 'PUT', data })

/** Deletes a freight template. The response's `data` is true if the template was deleted. */
export const delFreighttemplat = (id: string): Promise<ReplyEnvelope<boolean | null>> =>
  restRequest({ url: path`/mall/freighttemplat/${id}`, method: 'DELETE' })
