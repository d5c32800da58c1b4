import { isDashboard } from '@/api/chosenShop'
import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { currentShop } from '@/store/records'
import { getLoginAccessToken } from '@/store/service'
import type { SerializedList } from '../records/parseList'
import type { Worker } from './workers'

const reading = { httpMethod: 'POST', writes: false } as const

/** A worker in the team of an agent. Agents lead several service workers. */
export interface TeamWorker {
  id: string
  pic_url?: string | null
  level_name?: string | null
  real_name?: string | null
  score?: Code | null
  area?: string | null
  goods?: SerializedList<{ goods_name: string }>
  service_count?: Code | null
}

export type SortDirection = 'asc' | 'desc'

/** Sort order for the list of workers in an agent's team. */
export interface TeamSort {
  sort_name?: 'level_sort' | 'score'
  sort_value?: SortDirection
}

/** Loads the workers in the signed-in agent's team. */
export const getAgentWorkers = ({
  area,
  ...params
}: { page: number; limit: number; area?: string; cate_id?: string } & TeamSort): Promise<
  ScriptReply<{ list?: TeamWorker[]; total?: number } | null>
> =>
  workOrderRequest(
    'OrderMatching.worker_getAgentLinkList',
    {
      ...params,
      is_app: 1,
      to_uid: getLoginAccessToken()?.id,
      ...(area && { field_name: 'area', field_value: area }),
    },
    reading,
  )

export interface ShopWorker {
  id: string
  name: string
  phone_mob?: string | null
  shop_id?: string | null
}

/** Finds workers of the current shop by name. If all shops are selected, finds the workers of all shops. */
export async function findShopWorkers(name: string) {
  const shop = currentShop()
  const shopId = isDashboard(shop) ? undefined : shop.id
  // The back end accepts only one filter. So if the user searches for a name, the app itself filters the response by shop.
  const inShop = shopId && { field_name: 'shop_id', field_value: shopId }
  const reply = await workOrderRequest<{ list?: ShopWorker[] | null } | null>(
    'OrderMatching.worker_WorkerList',
    { page: 1, limit: 10_000, ...(name ? { field_name: 'name', field_value: name } : inShop) },
    reading,
  )
  const list = reply.data?.list?.filter((worker) => !shopId || is(worker.shop_id ?? '', shopId))
  return { ...reply, data: { list } }
}

/** Profile of a worker, as other users see it. */
export interface WorkerProfile extends Worker {
  score?: Code | null
  description?: string | null
  /** Names of the services that the worker offers. */
  goods_list?: SerializedList<string>
  CommentList?: WorkerComment[] | null
}

export interface WorkerComment {
  headimg_url?: string | null
  nick_name?: string | null
  add_time?: string | null
  comment?: string | null
}

const get = { cmd: 'get', cmd_value: '1' }

export const getWorkerProfile = (id: string): Promise<ScriptReply<WorkerProfile | null>> =>
  workOrderRequest(
    'OrderMatching.worker_WorkerCmd',
    { ...get, id, isDisabledUserId: true, user_id: '0' },
    reading,
  )

/** Loads the pictures of a worker's insurance policies and certificates. */
export const getWorkerCredentials = (
  id: string,
): Promise<ScriptReply<Pick<Worker, 'policy_url' | 'certificate_url'> | null>> =>
  workOrderRequest('OrderMatching.worker_WorkerCmd', { ...get, id }, reading)
