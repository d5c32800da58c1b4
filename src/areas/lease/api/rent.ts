import type { Page, ScriptReply } from '@/api/reply'
import { requestPHP } from '@/api/util/workOrder'
import type { Fields } from '@/api/signature'
import type { LeaseGoods, LeasePackage, ListedLeaseGoods } from '../records/leaseGoods'
import type { LeaseOrder, LeaseOrderDetail, LeaseRefundCheck, LeaseShipment } from '../records/leaseOrder'

/** What reads has the method of what writes: the service takes both alike. */
const rent = <Data = null>(method: string, fields: object = {}, router: 'admin' | 'service' = 'admin') =>
  requestPHP<Data>(`rent.${method}`, fields as Fields, {
    httpMethod: 'POST',
    route: `/php/router/${router}`,
  })

type Listed<Row> = { list?: Row[] | null; count?: number | string | null } | null

export const getLeaseOrders = ({
  current: page,
  size: perPage,
  ...filter
}: Page & { status: number; order_id: string; shop_id?: string }) =>
  rent<Listed<LeaseOrder>>('orderList', { page, perPage, ...filter })

export const getLeaseOrder = (order_id: string) =>
  rent<LeaseOrderDetail | null>('orderDetailNew', { order_id })

export const shipLeaseOrder = (shipment: LeaseShipment) => rent('orderShipped', shipment)

/** Decides on what a customer gives back. */
export const reviewReturn = (check: LeaseRefundCheck) =>
  rent('OrderRefundCmd', { cmd: 'check', ...check }, 'service')

/** Sends somebody who installs what has been shipped. */
export const orderInstallation = (fields: { user_id: string; fault_apply_id: string; worker_id: string }) =>
  requestPHP<unknown>(
    'OrderMatching.order_PayOrder',
    { app_type: 'RENT', admin: 1, ...fields },
    { httpMethod: 'POST' },
  )

/** Those who could. */
export const getInstallers = () =>
  requestPHP<{ list?: { id: string; name: string }[] | null } | null>(
    'OrderMatching.worker_WorkerList',
    { page: 1, limit: 2000 },
    { httpMethod: 'POST' },
  )

export const getLeaseGoodsList = ({
  current: currentPage,
  size: perPage,
  ...filter
}: Page & { status: 1 | -1; goods_name: string; shop_id?: string }) =>
  rent<Listed<ListedLeaseGoods>>('goodsList', { currentPage, perPage, ...filter })

export const putLeaseGoodsOnSale = (goods_id: string, if_show: 0 | 1) =>
  rent('goodsIfshow', { goods_id, if_show })

export interface LeaseGoodsReply extends ScriptReply<unknown> {
  goods?: LeaseGoods | null
  goods_image?: { image_url: string }[] | null
  goods_spec?: LeasePackage[] | null
}

/** The goods stand beside the code, not in the `data`. */
export const getLeaseGoods = (goods_id: string) =>
  rent<unknown>('goodsDetail', { goods_id }) as Promise<LeaseGoodsReply>

/** Pictures are joined by commas, packages are JSON text. */
export type SavedLeaseGoods = LeaseGoods & { image_urls: string; goods_spec: string; if_show: 1 }

/** Without a `goods_id` it adds them. */
export const saveLeaseGoods = (goods: SavedLeaseGoods) => rent('goodsUpdate', goods)

export const getSeries = () => rent<Listed<{ id: string; product_name: string }>>('productOption')

interface LeaseCategory {
  id: string
  cate_name: string
  children?: LeaseCategory[] | null
}

export const getLeaseCategories = () => rent<Listed<LeaseCategory>>('goodsCateList')
