import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'
import type { FileTemplate } from './files'

/** 1 is an entry of the diary, 2 an adverse event. */
type DynamicType = 1 | 2

export interface CustomerDynamic {
  nickname?: string
  createTime: string
  content: string
  images?: string[]
  replies?: { replyUser: string; content: string; images?: string[] }[]
}

export const getDynamicList = (data: {
  page: number
  limit: number
  fileId: string
  dynamicType: DynamicType
}) =>
  request<PagedReply<CustomerDynamic>>({
    url: '/health-service/customerDynamic/page',
    data,
    showLoading: true,
  })

export const getHealthLogs = getDynamicList

export const addCustomerDynamic = (data: {
  fileId: string
  dynamicType: DynamicType
  content: string
  images: string[]
}) => request({ url: '/health-service/customerDynamic/record', method: 'POST', data, showLoading: true })

/** What a person reports regularly. */
export interface CollectTemplate extends FileTemplate {
  id: string
  /** 0 at any time, 1 daily, 2 weekly, 3 monthly. */
  remindFrequency: number
  /** Done in the time that was asked for. */
  reported?: boolean | number
}

/** Times are as in "2026-12-23 00:00:00". */
export const getCollectTemplateList = (data: {
  enable: true
  fileId: string
  reportTimeStart: string
  reportTimeEnd: string
}) => request<CollectTemplate[]>({ url: '/health-service/collectTemplate/list', data, showLoading: true })

/** The days of a month, as in "202612", on which something was reported. */
export const getHealthCalendar = (data: { fileId: string; month: string }) =>
  request<number[]>({ url: '/health-service/collect/healthCalendar', data, showLoading: true })
