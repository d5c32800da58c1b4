import type { Code } from '@/common/codes'
import { parseList } from './parseList'
import type { SerializedList } from './parseList'
import type { StoredPart } from './part'
import type { WorkOrder } from './workOrder'

/** The worker's report, and the customer's response to it. */
export interface WorkCheck {
  dispatch?: {
    /** Description of the problem and of the work done. */
    describe?: string | null
    memo?: string | null
    goods_list?: SerializedList<{ name?: string | null; quantity?: Code | null }>
    opinion?: Code | null
    autograph_url?: string | null
    acceptance_image?: SerializedList<string>
  } | null
  /** Comment of a customer who isn't satisfied with the work. */
  user_comment?: { autograph_url?: string | null; comment?: string | null } | null
  appendixGoodsList?: SerializedList<SerializedList<StoredPart>>
}

/** Summary of the work, which the customer reads before signing. */
export interface ServiceSummary extends WorkCheck {
  goods?: { goods_name?: string | null; from_id?: string | null } | null
  CustomerAddress?: {
    project_name?: string | null
    contacts?: string | null
    phone_mob?: string | null
    detail_info?: string | null
  } | null
}

/** Converts the summary of the work to the fields of a work order. */
export const orderFromSummary = ({ goods, CustomerAddress: site }: ServiceSummary): Partial<WorkOrder> => ({
  order_goods: goods ? [goods] : [],
  consignee: site?.contacts,
  tel_num: site?.phone_mob,
})

/** Returns the parts that the worker has installed, without empty entries. */
export const installedParts = ({ appendixGoodsList }: WorkCheck): StoredPart[] =>
  parseList(appendixGoodsList)
    .flatMap((group) => parseList(group))
    .filter((part) => part.name || part.model || part.brand)
