import { request } from '@/api/layers'
import { path } from '@/common/query'
import type { Customer } from '../records/customer'

export const userInfoGet = (id: string) => request<Customer>({ url: path`/mall/userinfo/${id}` })

/** How customers earn points. */
export const pointsConfigGet = () => request({ url: '/mall/pointsconfig' })
