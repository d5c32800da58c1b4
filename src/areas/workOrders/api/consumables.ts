import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'

/** A part or material that workers use up. Requests must contain all its fields, even fields that the app doesn't know. */
export interface Consumable {
  id: string
  name: string
  picture?: string | null
  salePrice?: Code | null
  [field: string]: unknown
}

/** A consumable in a work report or payment request, with the used quantity. */
export type UsedConsumable = Consumable & { checked: true; quantity: string }

export const getObj = (): Promise<ReplyEnvelope<{ records?: Consumable[] | null } | null>> =>
  restRequest({
    url: '/mall/goodsconsumables/page',
    params: { current: 1, size: 9999 },
  })
