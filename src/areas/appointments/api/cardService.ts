import { request } from '@/api/layers'
import { requestPHP } from '@/api/util/admin'
import type { GoodsSku } from '@/areas/goods/records/goodsSpu'
import { path } from '@/common/query'
import type { Entitlement } from '../records/entitlement'

export const getPackageDetail = (params: { id: string; spuId: string }) =>
  request<Entitlement | null>({ url: path`/mall/packageDetail/detail/${params.id}`, params })

/** Some name their shop, and what they are sent by. */
export type ServiceSku = GoodsSku & { shopId?: string; freightTemplatId?: string }

/** An order of one service, which the customer's card pays. */
export interface ServiceOrder {
  paymentType: 3
  deliveryWay: 2
  userAddressId: ''
  skus: (ServiceSku & {
    skuId: string
    packageId: string
    quantity: 1
    salePrice: ServiceSku['salesPrice']
  })[]
  userId: string
  staging: false
  exitMember: true
  /** Empty where the back end could not tell it. */
  paymentPrice: number | ''
}

/** The order lies one level deeper than the data of other answers. */
export const postOrder = (data: ServiceOrder) =>
  request<{ data?: { orderNo: string; orderIds: string[] } | null } | null>({
    url: '/mall/orderinfo/agentOrder',
    method: 'POST',
    data,
  })

/** Somebody who gives a service; `staff_id` is the customer that he is himself. */
interface Shopper {
  staff_id?: string | null
  appoint_id: string
  name: string
}

/** Who of a shop gives a service. */
export async function selectShopper(fields: { project_id: string; shop_id: string | undefined }) {
  const reply = await requestPHP('appoint.SelectShopper', fields, { route: '/php/router/admin' })
  const { result } = Object(reply) as { result?: { appoint_list?: Shopper[] | null } | null }
  return { ...reply, data: result?.appoint_list }
}
