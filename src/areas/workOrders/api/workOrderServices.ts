import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'

const reading = { httpMethod: 'POST', writes: false } as const

export interface WorkOrderServiceCategory {
  id: string
  cate_name: string
  lowerCate?: { id: string; cate_name: string }[] | null
}

/** A repair or another service for which a worker visits the customer. */
export interface WorkOrderService {
  id: string
  goods_name: string
  images?: string | null
  price?: Code | null
}

export const getWorkOrderServiceCategories = (): Promise<
  ScriptReply<{ list?: WorkOrderServiceCategory[] } | null>
> => scriptRequest('OrderMatching.goods_WorkGoodsCateList', { page: 1, limit: 100 }, reading)

/** Loads the services of one category (`cate_id`) or of several (`field_value`, separated by commas). */
export const getWorkOrderServices = (
  filter: { cate_id: string } | { field_name: 'cate_id'; field_value: string },
): Promise<ScriptReply<{ list?: WorkOrderService[] } | null>> =>
  scriptRequest('OrderMatching.goods_WorkGoodsList', { page: 1, limit: 1000, ...filter, if_show: 1 }, reading)
