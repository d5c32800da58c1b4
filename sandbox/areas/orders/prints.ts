/*
 * Simulates a printing quota for each shop and the one-time redemption of codes. Both are kept in
 * memory: the quotas are set up from the shops that exist when the endpoints are registered, and
 * any other shop id is refused.
 */
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'

/** Pictures that a shop may print before it has to buy more. */
const ALLOWANCE = 5

export const prints: Part = (api, { shops }) => {
  const left = new Map(shops.rows.map((shop) => [shop.id, ALLOWANCE]))
  const writtenOff = new Set<string>()
  const leftIn = (shop: string) => left.get(shop) ?? refuse('门店不存在')

  api.node.post<{ store_id: string }>('/node/rest/zuka/storePrint/getOne', ({ body }) => ({
    data: { available_times: leftIn(body.store_id) },
  }))
  api.node.post<{ store_id: string }>('/node/rest/zuka/storePrint/cancelPrintTime', ({ body }) => {
    // A count of 0 passes leftIn but is falsy here, so the sixth print is refused and the count
    // stays at 0.
    const times = leftIn(body.store_id) || refuse('打印次数已用完')
    left.set(body.store_id, times - 1)
  })
  api.node.post<{ code?: string }>('/node/rest/zuka/storePrint/cancelAfterVerification', ({ body }) => {
    const code = body.code || refuse('缺少核销码')
    if (writtenOff.has(code)) refuse('该核销码已核销')
    writtenOff.add(code)
  })
}
