import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { Customer } from '@/areas/customers/records/customer'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { getUser } from '@/store/service'
import type { GoodsOrder } from '../records/goodsOrder'

export interface PlacedOrder {
  id: string
  isPay?: Code | null
}

/** Orders goods for the signed-in user. The header `third-session` contains the user's mall session. */
export const orderNew = (data: GoodsOrder): Promise<ReplyEnvelope<PlacedOrder | null>> =>
  restRequest({
    url: '/mallapi/orderinfo/new',
    method: 'POST',
    data,
    header: { 'third-session': getUser()?.thirdSession },
  })

/** Loads the user's own consumer account. */
export const userInfoGet = (id: string): Promise<ReplyEnvelope<Customer>> =>
  restRequest({ url: path`/mall/userinfo/${id}` })
