import { requireSingleShopIdIfAny } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { HealthFile, HealthFileTemplate } from '../records/healthFile'

/** A health file that the signed-in user manages, about themselves or another person. */
type FileKeptByUser = HealthFile

export const getFilesList = (): Promise<ReplyEnvelope<FileKeptByUser[] | null>> =>
  restRequest({ url: '/health-service/customerFile/list' })

export { getCustomerDetail as getUserFile } from './healthServiceApi'

/** Creates a health file in the current shop. `user_id` is the person's consumer account. */
export const createFile = (
  data: Omit<HealthFile, 'id'> & { user_id?: string },
): Promise<ReplyEnvelope<{ id: string } | null>> =>
  restRequest({
    url: '/health-service/customerFile/createFile',
    method: 'POST',
    data,
    shop: requireSingleShopIdIfAny,
  })

export const modifyFile = (data: HealthFile) =>
  restRequest({ url: '/health-service/customerFile/modifyFile', method: 'POST', data })

export const deleteFile = (healthFileIds: string[]) =>
  restRequest({ url: '/health-service/customerFile/batchDelete', method: 'POST', data: healthFileIds })

export const templateList = (data: { enable: 1 }): Promise<ReplyEnvelope<HealthFileTemplate[] | null>> =>
  restRequest({ url: '/health-service/fileTemplate/list', data })

interface ConsumerAccount {
  id: string
  phone?: string | null
}

/** Finds consumer accounts by phone number, newest first. */
export const userSearch = (data: {
  current: number
  size: number
  descs: 'create_time'
  phone: string
}): Promise<ReplyEnvelope<PagedReply<ConsumerAccount> | null>> =>
  restRequest({
    url: '/mall/users/search',
    data,
  })

export const addNewUser = (data: {
  phone: string
  password: string
}): Promise<ReplyEnvelope<{ id: string } | null>> =>
  restRequest({ url: '/mall/userinfo/add', method: 'POST', data })
