import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { RightsDefinition } from '../api/cardProducts'
import { toDiscountsPayload, toDiscountsDraft } from './discountsDraft'
import type { DiscountsDraft } from './discountsDraft'
import type { CardProduct } from './memberCard'
import { withoutRightName, nonZeroOrDefault } from './rights'
import type { CardOrLevelRight, RightGroup, RisType } from './rights'

/** A coupon or a service of the card, and how many of it. */
export interface CardGift {
  value: string
  label: string
  rightId: string
  num: Code
  /** As it is stored. */
  right?: CardOrLevelRight
}

/** What a card brings its buyer, as the editor has it. */
export interface CardRightsDraft {
  coupons: CardGift[]
  points: CardOrLevelRight
  services: CardGift[]
  discounts: DiscountsDraft
}

/** The stored rights for the form. */
export function toCardRightsDraft(ris: readonly RightGroup[]): CardRightsDraft {
  // Answers don't always say how rights are given, and what the form leaves out goes with the next save.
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

/** A discount on some goods says whether it is one in percent or in yuan. */
const withDiscountType = (right: CardOrLevelRight) => ({ ...right, discountType: right.discountType || 1 })

/** The rights as the back end stores them: of a card that holds money four groups, of another one its services. */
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
