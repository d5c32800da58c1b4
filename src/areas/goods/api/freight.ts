import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { FreightTemplate } from '../records/freightTemplate'

/** What is searched for goes by the name of `id`. */
export const getFreighttemplat = (
  params: Page & { shopId?: string; id?: string },
): Promise<ReplyEnvelope<PagedReply<FreightTemplate>>> =>
  restRequest({ url: '/mall/freighttemplat/page', params })

export const getFreighttemplatDetail = (id: string): Promise<ReplyEnvelope<FreightTemplate | null>> =>
  restRequest({ url: path`/mall/freighttemplat/${id}` })

export const addFreighttemplat = (data: Omit<FreightTemplate, 'id'>): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/freighttemplat', method: 'POST', data })

export const editFreighttemplat = (data: FreightTemplate): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/freighttemplat', method: 'PUT', data })

/** Answers with true when it is gone. */
export const delFreighttemplat = (id: string): Promise<ReplyEnvelope<boolean | null>> =>
  restRequest({ url: path`/mall/freighttemplat/${id}`, method: 'DELETE' })
