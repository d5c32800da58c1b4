import { request } from '@/api/layers'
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
