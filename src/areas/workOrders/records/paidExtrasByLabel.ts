import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { WorkOrderScheme } from './scheme'
import { topUpTotal } from './topUp'
import type { TopUpRequest } from './topUp'

/**
 * Returns the customer's additional payments by label, e.g. "第2次补款" (second payment). Pending and refused requests are left out,
 * but still counted in the labels.
 */
export function paidExtrasByLabel(
  schemes: readonly WorkOrderScheme[],
  topUps: readonly TopUpRequest[],
): Record<string, Code> {
  const asked = [
    ...schemes.map(({ status, amount }) => ({ name: '方案报价', status, amount })),
    ...topUps.map((topUp, at) => ({
      name: `第${at + 1}次补款`,
      status: topUp.status,
      amount: topUpTotal(topUp),
    })),
  ]
  const paid = asked.filter(({ status, amount }) => is(status, 1) && Number(amount))
  return Object.fromEntries(paid.map(({ name, amount }) => [name, amount!]))
}
