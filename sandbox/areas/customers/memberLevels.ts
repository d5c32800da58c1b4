/*
 * Serves the endpoints for member levels. Creating and replacing both pass the body through
 * toValidLevel, so a refused level never reaches the table. Member counts are taken from the
 * customers on each request, for the list as well as for the check before deletion.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { addRecordEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import { type SentGroup, isMoney, toStoredRightGroup } from '../counter/rights.ts'
import type { Level } from './levels.samples.ts'

/** A member level as sent by the app. Numbers can arrive as text. */
interface SentLevel extends Partial<Record<Exclude<keyof Level, 'ris'>, unknown>> {
  /**
   * Declared separately because the groups arrive in their own format, which toStoredRightGroup
   * converts.
   */
  ris?: SentGroup[]
}

/** Conditions for reaching a member level, by `upgradeType`: [whether recharging counts, whether spending counts]. */
const upgradeConditions: Record<string, [boolean, boolean]> = {
  null: [false, false],
  3: [true, false],
  4: [false, true],
  5: [true, true],
}

export const memberLevelEndpoints: EndpointGroup = (api, store) => {
  const { customers, levels, shops } = store
  const countMembers = (level: string) =>
    customers.rows.filter(({ userLevelId }) => userLevelId === level).length

  // The current shop is only the default: a shopId in the query overrides it.
  api.get('/mall/userinfolevel/page', ({ query, shopId }) =>
    paginate(
      levels.rows.map((level) => ({ ...level, num: countMembers(level.id) })),
      { shopId, ...query },
    ),
  )

  /** Checks a member level sent by the app and converts it to the stored format. */
  function toValidLevel({ name, weights, rechargeAmount, consumeAmount, upgradeType, ...level }: SentLevel) {
    if (!shops.rows.some(({ id }) => id === level.shopId)) refuse('请先选择店铺')
    if (!String(name ?? '').trim()) refuse('等级名称不能为空')
    // Accepts 2 as well as "2", but no sign, decimals or missing value.
    if (!/^\d{1,6}$/.test(String(weights))) refuse('等级权重必须是整数')
    // A condition that counts needs an amount other than zero, and one that doesn't must be null.
    // With upgradeType 3, a rechargeAmount of "500" is stored as 500, while a consumeAmount of 0
    // is refused.
    const amountOf = (amount: unknown, isOpen: boolean) => {
      if (isOpen ? !isMoney(amount) || !Number(amount) : amount !== null) refuse('请输入正确的升级金额')
      return isOpen ? Number(amount) : null
    }
    // A null upgradeType finds the entry named null, but a missing one becomes "undefined" and is
    // refused.
    const [byRecharge, byConsume] = upgradeConditions[String(upgradeType)] ?? refuse('升级方式不存在')
    const ris = (level.ris ?? []).map((group) => toStoredRightGroup(store, group))
    // Rights without a discount pass, as Number(null) is 0.
    if (ris.some(({ rights }) => rights.some(({ discount }) => Number(discount) > 10)))
      refuse('折扣不能大于10')
    return {
      ...level,
      name,
      weights: Number(weights),
      rechargeAmount: amountOf(rechargeAmount, byRecharge),
      consumeAmount: amountOf(consumeAmount, byConsume),
      upgradeType: upgradeType === null ? null : Number(upgradeType),
      ris,
    }
  }

  api.post<SentLevel>('/mall/userinfolevel', ({ body }) => void levels.add(toValidLevel(body)))
  api.put<SentLevel>('/mall/userinfolevel', ({ body }) => void levels.replace(toValidLevel(body)))
  api.delete('/mall/userinfolevel/:id{[0-9]+}', ({ params }) => {
    // Customers refer to their level by id, so deleting one in use would leave them with a level
    // that no longer exists.
    if (countMembers(params.id!)) refuse('该等级下还有会员，不能删除')
    return levels.remove(params.id)
  })
  addRecordEndpoints(api, '/mall/userinfolevel', levels)
}
