import { request } from '@/api/layers'

/** A block of a shop's catering settings; in `base`, `status` 1 says that it is open. */
export const getSetByShopIdAndType = (data: { ident: 'base'; shopId: string }) =>
  request<{ status?: number | string } | null>({
    url: '/tvxmall/foodshopset/getSetByShopIdAndType',
    data,
  })

/** Opens the shop with 1 and closes it with 0. */
export const updateBusinessStatus = (data: { shopId: string; status: 0 | 1 }) =>
  request({ url: '/mall/foodshopset/updateBusinessStatus', data })
