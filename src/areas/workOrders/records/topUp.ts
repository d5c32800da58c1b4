import { accAdd, accMul } from '@/common/amounts'
import type { Code } from '@/common/codes'
import type { UsedConsumable } from '../api/consumables'
import { parseList } from './parseList'
import type { SerializedList } from './parseList'

/** More money that the worker has asked the customer for. */
export interface TopUpRequest {
  /** For his labour. The parts come on top. */
  work_amount?: Code | null
  goods_list?: SerializedList<UsedConsumable>
  describe?: string | null
  img_url?: SerializedList<string>
  /** 0: the customer has not answered yet. 1: paid. -1: refused. */
  status: Code
  /** Why the customer has refused. */
  remark?: string | null
}

export const consumablesCost = (parts: readonly UsedConsumable[]): number =>
  parts.reduce((sum, { salePrice, quantity }) => accAdd(sum, accMul(salePrice, quantity)), 0)

/** All that the customer is asked for. */
export const topUpTotal = ({
  work_amount,
  goods_list,
}: Pick<TopUpRequest, 'work_amount' | 'goods_list'>): number =>
  accAdd(work_amount, consumablesCost(parseList(goods_list)))
