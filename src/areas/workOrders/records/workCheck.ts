import type { Code } from '@/common/codes'
import { parseList } from './parseList'
import type { SerializedList } from './parseList'
import type { StoredPart } from './part'
import type { WorkOrder } from './workOrder'

/** What the worker has reported of his work, and what the customer has said to it. */
export interface WorkCheck {
  dispatch?: {
    /** What was wrong, and what was done about it. */
    describe?: string | null
    memo?: string | null
    goods_list?: SerializedList<{ name?: string | null; quantity?: Code | null }>
    opinion?: Code | null
    autograph_url?: string | null
    acceptance_image?: SerializedList<string>
  } | null
  /** What the customer says to work that he is not content with. */
  user_comment?: { autograph_url?: string | null; comment?: string | null } | null
  appendixGoodsList?: SerializedList<SerializedList<StoredPart>>
}

/** What a customer reads before he signs. */
export interface ServiceSummary extends WorkCheck {
  goods?: { goods_name?: string | null; from_id?: string | null } | null
  CustomerAddress?: {
    project_name?: string | null
    contacts?: string | null
    phone_mob?: string | null
    detail_info?: string | null
  } | null
}

/** What such a summary tells of the order itself. */
export const orderFromSummary = ({ goods, CustomerAddress: site }: ServiceSummary): Partial<WorkOrder> => ({
  order_goods: goods ? [goods] : [],
  consignee: site?.contacts,
  tel_num: site?.phone_mob,
})

/** Forms leave empty parts behind. */
export const installedParts = ({ appendixGoodsList }: WorkCheck): StoredPart[] =>
  parseList(appendixGoodsList)
    .flatMap((group) => parseList(group))
    .filter((part) => part.name || part.model || part.brand)
