/*
 * Builds the sample member levels of all shops. The position of a level in the list of names
 * becomes its weight, and this number determines the thresholds, gifts and discounts. The sample
 * customers pick from the levels of their shop by index % 4, so each shop needs all four.
 */
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'
import type { GrantedRight, CardBenefitType } from '../counter/cards.samples.ts'
import type { Goods } from '../goods/goods.ts'
import type { Coupon } from '../marketing/coupons.samples.ts'
import type { Shop } from '../shop/shops.ts'

/**
 * Discount on all goods, indexed by the weight of the level.
 */
const discounts = [10, 9.5, 9, 8.5]

/**
 * Creates four sample levels for each shop. Silver gives discounts on some goods, the other levels one discount on all goods.
 * Gold and diamond also give monthly gifts.
 */
export function sampleLevels(shops: Shop[], rights: CardBenefitType[], coupons: Coupon[], goods: Goods[]) {
  const id = sampleIdGenerator('userinfolevel')
  return shops.flatMap((shop) => {
    // Every shop must have at least one sample coupon, otherwise reading its id below fails.
    const coupon = coupons.find((one) => one.belongId === shop.id)!
    const couponRight: GrantedRight = { rightId: coupon.id, rightName: coupon.name, num: 1, discount: null }
    const forAll = (discount: number): GrantedRight => ({
      rightId: -1,
      rightName: '全部商品',
      num: null,
      discount,
    })
    const forSome = goods
      .filter((one) => one.shopId === shop.id)
      .slice(0, 2)
      .map(({ id: rightId, name: rightName }, at): GrantedRight => {
        // The first product gets 9, the second 7.5.
        return { rightId, rightName, num: null, discount: 9 - 1.5 * at }
      })
    // The id is looked up by type, so rights must contain an entry for each risType used below.
    const group = (giveType: number, risType: number, granted: GrantedRight[]) => ({
      id: rights.find(({ type }) => type === risType)!.id,
      giveType,
      risType,
      rights: granted,
    })
    // Gold has weight 2: thresholds of 1000 for recharging and 2000 for spending, then gifts of
    // 200 once and 40 monthly. Weight 0 has no thresholds, hence the null values.
    return ['普通会员', '银卡会员', '金卡会员', '钻石会员'].map((name, weights) => ({
      id: id(),
      shopId: shop.id,
      name,
      weights,
      rechargeAmount: weights ? 500 * weights : null,
      consumeAmount: weights ? 1000 * weights : null,
      upgradeType: weights ? 5 : null,
      period: -1,
      ris: [
        group(1, 1, weights ? [couponRight] : []),
        group(1, 2, [{ num: 100 * weights }]),
        group(2, 1, weights > 1 ? [couponRight] : []),
        group(2, 2, weights > 1 ? [{ num: 20 * weights }] : []),
        group(3, 4, weights === 1 ? forSome : [forAll(discounts[weights]!)]),
      ],
      createTime: timeDaysAgo(200 - weights, 0.5),
    }))
  })
}

/**
 * Derived from the samples, so a changed field there also changes what other modules may read.
 */
export type Level = ReturnType<typeof sampleLevels>[number]
