import { currentShopIdOrEmpty } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { CustomerFile, FileTemplate } from '../records/customerFile'

/** A file that the signed-in user keeps, about himself or somebody else. */
type FileKeptByUser = CustomerFile

export const getFilesList = (): Promise<ReplyEnvelope<FileKeptByUser[] | null>> =>
  restRequest({ url: '/health-service/customerFile/list' })

export { getCustomerDetail as getUserFile } from './healthServiceApi'

/** Puts a file into the shop that is worked in. `user_id` names the consumer account of the person. */
export const createFile = (
  data: Omit<CustomerFile, 'id'> & { user_id?: string },
): Promise<ReplyEnvelope<{ id: string } | null>> =>
  restRequest({
    url: '/health-service/customerFile/createFile',
    method: 'POST',
    data,
    shop: currentShopIdOrEmpty,
  })

export const modifyFile = (data: CustomerFile) =>
  restRequest({ url: '/health-service/customerFile/modifyFile', method: 'POST', data })

export const deleteFile = (healthFileIds: string[]) =>
  restRequest({ url: '/health-service/customerFile/batchDelete', method: 'POST', data: healthFileIds })

export const templateList = (data: { enable: 1 }): Promise<ReplyEnvelope<FileTemplate[] | null>> =>
  restRequest({ url: '/health-service/fileTemplate/list', data })

interface ConsumerAccount {
  id: string
  phone?: string | null
}

/** Consumer accounts with a phone, the newest first. */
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
