import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { FreightTemplate } from '../records/freightTemplate'

/** What is searched for goes by the name of `id`. */
export const getFreighttemplat = (params: Page & { shopId?: string; id?: string }) =>
  request<PagedReply<FreightTemplate>>({ url: '/mall/freighttemplat/page', params })

export const getFreighttemplatDetail = (id: string) =>
  request<FreightTemplate | null>({ url: path`/mall/freighttemplat/${id}`, showLoading: true })

export const addFreighttemplat = (data: Omit<FreightTemplate, 'id'>) =>
  request({ url: '/mall/freighttemplat', method: 'POST', data })

export const editFreighttemplat = (data: FreightTemplate) =>
  request({ url: '/mall/freighttemplat', method: 'PUT', data })

/** Answers with true when it is gone. */
export const delFreighttemplat = (id: string) =>
  request<boolean | null>({ url: path`/mall/freighttemplat/${id}`, method: 'DELETE' })
