import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'
import { path } from '@/common/query'

export interface FileField {
  name: string
  code: string
  /** 1 text, 2 number, 3 one choice, 4 several choices, 5 date, 6 pictures. 7 and 8 are lists, which no form writes. */
  type: 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8
  /** The choices: JSON text of records with `value`. */
  enums?: string
  /** Several choices come joined by "," or as JSON text, pictures as JSON text or as one address. */
  value?: string
  necessary?: boolean | number
  /** So many pictures at most. */
  maxNumber?: number
}

export interface FileCombo {
  name: string
  fileFields?: FileField[] | null
  /** The shop may fill it in. */
  shopperFill?: boolean | number
}

export interface FileTemplate {
  templateName: string
  templateCode: string
  fileCombos: FileCombo[]
}

/** What is known about the health of a person. */
export interface CustomerFile {
  id: string
  /** The consumer account that it belongs to. */
  userId?: string
  /** That of the account. */
  nickname?: string
  realName?: string
  fileName?: string
  shopId?: string
  /** 1 male, 2 female. */
  sex?: number | string
  age?: number
  phone?: string
  /** As in "1990-05-12". */
  birthday?: string
  /** In cm, and in kg. */
  height?: number | string
  weight?: number | string
  avatar?: string
  remark?: string
  /** 1 if it is about the account's holder. */
  self?: 0 | 1
  templateCode?: string | null
  fileCombos?: FileCombo[]
}

/** The files that the signed-in user keeps. */
export const getFilesList = () => request<CustomerFile[]>({ url: '/health-service/customerFile/list' })

/** Those about a customer, whoever keeps them. */
export const getCustomerPage = (data: { userId: string }) =>
  request<PagedReply<CustomerFile> | null>({
    url: '/health-service/customerFile/page',
    method: 'POST',
    data,
    showLoading: true,
  })

export const getUserFile = (id: string) =>
  request<CustomerFile | null>({ url: path`/health-service/customerFile/detail/${id}`, showLoading: true })

/** `user_id` names the consumer account of the person. */
export const createFile = (data: Omit<CustomerFile, 'id'> & { user_id?: string }) =>
  request<{ id: string }>({ url: '/health-service/customerFile/createFile', method: 'POST', data })

export const modifyFile = (data: CustomerFile) =>
  request({ url: '/health-service/customerFile/modifyFile', method: 'POST', data })

/** The same for a student's file. */
export const updateHealthFile = (data: CustomerFile) =>
  request({
    url: '/health-service/api/customerFile/modifyFile',
    method: 'POST',
    data,
    showLoading: true,
  })

export const deleteFile = (ids: string[]) =>
  request({ url: '/health-service/customerFile/batchDelete', method: 'POST', data: ids })

export const templateList = (data: { enable: 1 }) =>
  request<FileTemplate[]>({ url: '/health-service/fileTemplate/list', data, showLoading: true })

/** Consumer accounts with a phone. */
export const userSearch = (data: { current: number; size: number; descs: 'create_time'; phone: string }) =>
  request<PagedReply<{ id: string }>>({ url: '/mall/users/search', data, showLoading: true })

export const addNewUser = (data: { phone: string; password: string }) =>
  request<{ id: string }>({ url: '/mall/userinfo/add', method: 'POST', data, showLoading: true })
