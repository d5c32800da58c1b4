import { accAdd, accMul } from '@/common/amounts'
import type { Code } from '@/common/codes'
import type { UsedConsumable } from '../api/consumables'
import { parseList } from './parseList'
import type { SerializedList } from './parseList'

/** An additional payment that the worker requests from the customer. */
export interface TopUpRequest {
  /** Price of the labour, without the parts. */
  work_amount?: Code | null
  goods_list?: SerializedList<UsedConsumable>
  describe?: string | null
  img_url?: SerializedList<string>
  /** 0: pending, 1: paid, -1: refused. */
  status: Code
  /** The customer's reason for the refusal. */
  remark?: string | null
}

/**
 * Returns the values of a payment request in a form that can be compared, because the back end can return lists in another format.
 * Some back ends don't return the parts.
 */
export const toComparableTopUp = ({
  work_amount,
  describe,
  img_url,
  goods_list,
}: Omit<TopUpRequest, 'status'>) => ({
  work_amount,
  describe,
  pictures: parseList(img_url),
  ...(goods_list != null && { parts: parseList(goods_list) }),
})

export const consumablesCost = (parts: readonly UsedConsumable[]): number =>
  parts.reduce((sum, { salePrice, quantity }) => accAdd(sum, accMul(salePrice, quantity)), 0)

/** Returns the total of labour and parts. */
export const topUpTotal = ({
  work_amount,
  goods_list,
}: Pick<TopUpRequest, 'work_amount' | 'goods_list'>): number =>
  accAdd(work_amount, consumablesCost(parseList(goods_list)))
