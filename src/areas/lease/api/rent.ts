import type { Fields } from '@/api/clients/signature'
import { workOrderRequest } from '@/api/clients/signed'
import type { Page, ScriptReply } from '@/api/reply'
import type { LeaseGoods, LeasePackage, ListedLeaseGoods } from '../records/leaseGoods'
import type { LeaseOrder, LeaseOrderDetail, LeaseRefundCheck, LeaseShipment } from '../records/leaseOrder'

interface RentOptions {
  router?: 'admin' | 'service'
  writes?: boolean
}

const requestRent = <Data = null>(
  method: string,
  fields: object,
  { router = 'admin', writes }: RentOptions = {},
) =>
  workOrderRequest<Data>(`rent.${method}`, fields as Fields, {
    httpMethod: 'POST',
    route: `/php/router/${router}`,
    writes,
  })
const requestRentData = <Data>(method: string, fields: object = {}) =>
  requestRent<Data>(method, fields, { writes: false })

type RentList<Row> = { list?: Row[] | null; count?: number | string | null } | null

export const getLeaseOrders = ({
  current: page,
  size: perPage,
  ...filter
}: Page & { status: number; order_id: string; shop_id?: string }): Promise<
  ScriptReply<RentList<LeaseOrder>>
> => requestRentData<RentList<LeaseOrder>>('orderList', { page, perPage, ...filter })

export const getLeaseOrder = (order_id: string): Promise<ScriptReply<LeaseOrderDetail | null>> =>
  requestRentData<LeaseOrderDetail | null>('orderDetailNew', { order_id })

export const shipLeaseOrder = (shipment: LeaseShipment): Promise<ScriptReply<null>> =>
  requestRent('orderShipped', shipment)

/** Sends the shop's decision on a customer's request to return leased goods. */
export const reviewLeaseReturn = (check: LeaseRefundCheck): Promise<ScriptReply<null>> =>
  requestRent('OrderRefundCmd', { cmd: 'check', ...check }, { router: 'service' })

/** Assigns the worker who installs the leased goods at the customer's place. `user_id` is the customer's id. */
export const assignInstallerToLeaseOrder = ({
  order_id,
  ...fields
}: {
  order_id: string
  user_id: string
  worker_id: string
}): Promise<ScriptReply<unknown>> =>
  workOrderRequest(
    'OrderMatching.order_PayOrder',
    { app_type: 'RENT', admin: 1, fault_apply_id: order_id, ...fields },
    { httpMethod: 'POST' },
  )

/** Fetches the workers who can install leased goods. */
export const getInstallationWorkers = (): Promise<
  ScriptReply<{ list?: { id: string; name: string; phone_mob?: string | null }[] | null } | null>
> =>
  workOrderRequest(
    'OrderMatching.worker_WorkerList',
    { page: 1, limit: 2000 },
    { httpMethod: 'POST', writes: false },
  )

export const getLeaseGoodsList = ({
  current: currentPage,
  size: perPage,
  ...filter
}: Page & { status: 1 | -1; goods_name: string; shop_id?: string }): Promise<
  ScriptReply<RentList<ListedLeaseGoods>>
> => requestRentData<RentList<ListedLeaseGoods>>('goodsList', { currentPage, perPage, ...filter })

export const setLeaseGoodsOnSale = (goods_id: string, if_show: 0 | 1): Promise<ScriptReply<null>> =>
  requestRent('goodsIfshow', { goods_id, if_show })

export interface LeaseGoodsReply extends ScriptReply<unknown> {
  goods?: LeaseGoods | null
  goods_image?: { image_url: string }[] | null
  goods_spec?: LeasePackage[] | null
}

/** Fetches lease goods. The fields of the response are next to `code`, not in `data`. */
export const getLeaseGoods = (goods_id: string): Promise<LeaseGoodsReply> =>
  requestRentData<unknown>('goodsDetail', { goods_id }) as Promise<LeaseGoodsReply>

/**
 * Lease goods in the format of the back end. `image_urls` is a comma-separated list, `goods_spec` contains the packages as JSON.
 */
export type LeaseGoodsPayload = LeaseGoods & { image_urls: string; goods_spec: string }

/** Saves lease goods. Creates new ones if `goods_id` is missing. */
export const saveLeaseGoods = (goods: LeaseGoodsPayload): Promise<ScriptReply<null>> =>
  requestRent('goodsUpdate', goods)

export const getLeaseProductSeries = (): Promise<
  ScriptReply<RentList<{ id: string; product_name: string }>>
> => requestRentData<RentList<{ id: string; product_name: string }>>('productOption')

interface LeaseCategory {
  id: string
  cate_name: string
  children?: LeaseCategory[] | null
}

export const getLeaseCategories = (): Promise<ScriptReply<RentList<LeaseCategory>>> =>
  requestRentData<RentList<LeaseCategory>>('goodsCateList')
