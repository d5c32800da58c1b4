import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'

/** What workers use up on the way. The back end gets it back as it came, with how many. */
export interface Consumable {
  id: string
  name: string
  picture?: string | null
  salePrice?: Code | null
  [field: string]: unknown
}

/** Something used up, and how many; as the back end takes it. */
export type UsedConsumable = Consumable & { checked: true; quantity: string }

export const getObj = (): Promise<ReplyEnvelope<{ records?: Consumable[] | null } | null>> =>
  restRequest({
    url: '/mall/goodsconsumables/page',
    params: { current: 1, size: 9999 },
  })
