import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { Customer } from '../records/customer'

export const userInfoGet = (id: string) => request<Customer>({ url: path`/mall/userinfo/${id}` })

/** How customers earn points. */
export const pointsConfigGet = () => request({ url: '/mall/pointsconfig' })

/** Customers by a part of their name or phone number, whichever `nickName` holds. */
export const getUserList = (params: Page & { nickName: string }) =>
  request<PagedReply<{ id: string; nickName: string; phone?: string | null }>>({
    url: '/mall/userinfo/includeIdAndName/page',
    params,
  })
