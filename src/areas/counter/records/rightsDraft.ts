import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { RightsDefinition } from '../api/cardProducts'
import { toDiscountsPayload, toDiscountsDraft } from './discountsDraft'
import type { DiscountsDraft } from './discountsDraft'
import type { CardProduct } from './memberCard'
import { withoutRightName, nonZeroOrDefault } from './rights'
import type { CardOrLevelRight, RightGroup, RisType } from './rights'

/** Coupon or service that comes with a card, and its quantity. */
export interface CardGift {
  value: string
  label: string
  rightId: string
  num: Code
  /** Stored version of the gift. Undefined for gifts that the user has just added. */
  right?: CardOrLevelRight
}

/** Benefits of a card that the user edits in the form. */
export interface CardRightsDraft {
  coupons: CardGift[]
  points: CardOrLevelRight
  services: CardGift[]
  discounts: DiscountsDraft
}

export function toCardRightsDraft(ris: readonly RightGroup[]): CardRightsDraft {
  // Benefits are included whatever their `giveType`. If the form left out a benefit, saving the card would delete it.
  const stored = (type: RisType) =>
    ris.filter(({ risType }) => is(risType, type)).flatMap(({ rights }) => rights ?? [])
  const gifts = (type: RisType) =>
    stored(type).map((right): CardGift => {
      const rightId = String(right.rightId ?? '')
      return { value: rightId, label: right.rightName ?? '', rightId, num: right.num ?? '', right }
    })
  return {
    coupons: gifts(1),
    points: stored(2)[0] ?? { num: '' },
    services: gifts(3),
    discounts: toDiscountsDraft(stored(4)),
  }
}

const toGiftRight = ({ rightId, num, right }: CardGift) =>
  withoutRightName({ ...right, rightId, num: nonZeroOrDefault(num, 1), discount: null, discountType: null })

/** Adds the default type (percent) to a discount on a single product. */
const withDiscountType = (right: CardOrLevelRight) => ({ ...right, discountType: right.discountType || 1 })

/** Converts the benefits to the back end's format. Stored-value cards have four types of benefits, other cards only services. */
export function toCardRightsPayload(
  { coupons, points, services, discounts }: CardRightsDraft,
  { cardType, ris }: Pick<CardProduct, 'cardType' | 'ris'>,
  definitions: readonly RightsDefinition[],
): RightGroup[] {
  const group = (risType: RisType, rights: CardOrLevelRight[]): RightGroup => ({
    id:
      definitions.find(({ type }) => is(type, risType))?.id ??
      ris?.find((stored) => is(stored.risType, risType))?.id,
    risType,
    rights,
  })
  const served = group(3, services.map(toGiftRight))
  if (!is(cardType, 1)) return [served]
  const discounted = toDiscountsPayload(discounts)
  return [
    group(1, coupons.map(toGiftRight)),
    group(2, [withoutRightName(points)]),
    served,
    group(4, discounts.discountFor ? discounted.map(withDiscountType) : discounted),
  ]
}
