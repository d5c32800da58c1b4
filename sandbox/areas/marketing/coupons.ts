/*
 * Decides which goods and days a coupon is valid for and how much it takes off, and provides the
 * endpoints with which shops manage their coupons. A saved coupon passes through `checkCoupon`,
 * which refuses it at the first broken rule and otherwise returns it with numeric amounts. The add
 * and edit handlers then put the owner and the counters on top, so these don't come from the
 * request. The list for the counter combines the date check with the goods check for each coupon
 * that the customer holds.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { groupRows, today } from '../../framework/statistics.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import { couponClaimStatus } from './claims.ts'
import { type Coupon, assignGoodsToCoupons } from './coupons.samples.ts'

/**
 * Platform coupons pass the shop condition for every shop. Vouchers (type 3) need the goods in
 * `spuIds` even if their `suitType` is 1.
 */
export const isCouponForGoods = (
  coupon: Coupon,
  { shopId, spuId }: { shopId: string; spuId: string },
): boolean =>
  (coupon.belongFlag === 1 || coupon.belongId === shopId) &&
  ((coupon.type !== 3 && coupon.suitType === 1) || coupon.spuIds.includes(spuId))

/** Whether a claimed coupon can be used today. Some coupons only become valid on a later day. */
export const isCouponUsableToday = (
  { expireType, validBeginTime = '' }: Coupon,
  claim: { status: number; expireTime: string },
): boolean => !couponClaimStatus(claim) && (expireType !== 2 || validBeginTime <= timeText())

/**
 * Returns the amount that a coupon takes off the price. `randomSeed` is the id of the claimed coupon. Random amounts are
 * calculated from this id, so that the cart and the order show the same amount.
 */
export function couponReduction(
  coupon: Coupon,
  randomSeed: string,
  goodsAmount: number,
  firstItemPrice: number,
): number {
  // A discount is written in tenths of the price: 8.8 means that customers pay 88 %, so 100 yuan
  // are reduced by about 12. The default of 10 takes nothing off.
  const { type, discount = 10, reduceAmount = 0, reduceAmountDown = 0, reduceAmountUp = 0 } = coupon
  if (type === 2) return goodsAmount * (1 - discount / 10)
  if (type === 3) return firstItemPrice
  // This type reduces the delivery fee, so the price of the goods stays the same.
  if (type === 4) return 0
  // Maps the last two digits of the id to a share from 0 ('00') to 1 ('99'). With a range of 3 to
  // 9 yuan, an id ending in 50 gives 3 + 50 / 99 × 6, about 6.03. The id must end in two digits,
  // or the result is NaN.
  const chance = Number(randomSeed.slice(-2)) / 99
  return coupon.reduceAmountFlag === 2
    ? roundMoney(reduceAmountDown + chance * (reduceAmountUp - reduceAmountDown))
    : reduceAmount
}

/** Checks a coupon that a shop saves, and converts its amounts to numbers. */
function checkCoupon(sent: Fields, isOfShop: (spuId: unknown) => boolean): Partial<Coupon> {
  // Missing and blank fields count as 0. Text that isn't a number becomes NaN, which fails each of
  // the comparisons below.
  const figure = (field: string) => Number(sent[field] || 0)
  const { type, reduceAmountFlag, validBeginTime, validEndTime } = sent
  const [least, most] = [figure('reduceAmountDown'), figure('reduceAmountUp')]
  const spuIds = (sent.spuIds ?? []) as string[]

  // Each key is the message shown to the user, and its value is truthy if the rule is met. The
  // outer keys are the coupon types, and only the rules of the coupon's own type are used further
  // down.
  const worth: Record<string, Record<string, unknown>> = {
    1:
      reduceAmountFlag === 2
        ? { 随机金额的上限应大于下限: least > 0 && most > least }
        : { 减免金额应大于0: figure('reduceAmount') > 0 },
    2: { '折扣应在1-9.9之间，最多一位小数': /^[1-9](\.\d)?$/.test(String(sent.discount)) },
    3: {
      请选择兑换商品: isOfShop(sent.coinCertificateSpuId),
      请选择兑换券的使用门槛: sent.onLineFlag || sent.offlineFlag,
    },
    4: { 减免运费应大于0: figure('freightReduceAmount') > 0 },
  }
  // The end is compared with today by date only, so a coupon that ends today can still be saved.
  const validity =
    sent.expireType === 2
      ? {
          请选择有效期的起止时间: validBeginTime && validEndTime,
          有效期的截止时间不能早于起点时间: String(validBeginTime) <= String(validEndTime),
          有效期已过: String(validEndTime).slice(0, 10) >= today(),
        }
      : { 有效天数应大于0: figure('validDays') > 0 }
  // The order of the entries decides which message the user sees if several rules are broken. A
  // stock of 0 is allowed only for a coupon with an id, because the stock of an existing coupon
  // may be used up.
  const terms: Record<string, unknown> = {
    优惠券名称不能为空: String(sent.name ?? '').trim(),
    发放数量应为大于0的整数: Number.isInteger(figure('allStock')) && figure('allStock') >= (sent.id ? 0 : 1),
    ...(worth[String(type)] ?? { 券种类不存在: false }),
    使用门槛应为金额: figure('premiseAmount') >= 0,
    请选择本店适用的商品: type === 3 || sent.suitType === 1 || (spuIds.length > 0 && spuIds.every(isOfShop)),
    ...validity,
    每人限领的数量应大于0: !sent.receiveLimitFlag || figure('receiveLimitCount') > 0,
  }
  const refusal = Object.keys(terms).find((term) => !terms[term])
  if (refusal) refuse(refusal)

  const amounts = ['allStock', 'reduceAmount', 'freightReduceAmount', 'premiseAmount', 'validDays']
  return { ...sent, ...Object.fromEntries(amounts.map((field) => [field, figure(field)])) }
}

export const couponEndpoints: EndpointGroup = (api, { coupons, couponUsers, goods }) => {
  // Runs while the endpoints are registered, so the goods are in place before a request reads
  // `spuIds`.
  assignGoodsToCoupons(coupons.rows, goods.rows)

  // Lists the coupons of the user's current shop, unless the request contains the id of another shop (`belongId`).
  api.get('/mall/coupon/new/page', ({ query, shopId }) =>
    paginate(coupons.rows, { belongFlag: 2, belongId: shopId, ...query }),
  )
  api.get('/mall/coupon/new/stat', ({ query }) =>
    groupRows(filterAndSort(coupons.rows, { belongFlag: 2, ...query }), ({ enabled }) => String(enabled)).map(
      ([status, rows]) => ({ status: Number(status), count: rows.length }),
    ),
  )
  // The list is empty for a coupon that is valid for all goods, because such a coupon names none
  // in `spuIds`.
  api.get('/mall/coupon/new/spu/page', ({ query: { couponId, ...page } }) => {
    const { spuIds } = coupons.get(couponId)
    return paginate(
      goods.rows.filter(({ id }) => spuIds.includes(id)),
      page,
    )
  })

  const isGoodsOfShop = (shopId: string) => (spuId: unknown) =>
    goods.rows.some((one) => one.id === spuId && one.shopId === shopId)
  // Also refuses platform coupons, since their `belongId` is the tenant id and not a shop id.
  const requireCouponOfShop = (id: unknown, shopId: string) => {
    const coupon = coupons.get(id)
    return coupon.belongId === shopId ? coupon : refuse('不能修改其他店铺的优惠券')
  }
  api.post('/mall/coupon/new/add', ({ body, shopId }) => {
    if (!shopId) refuse('请先选择店铺')
    // Spread after the checked fields, so a new coupon belongs to the current shop and starts with
    // both counters at 0, whatever the request contains.
    const issued = { belongFlag: 2, belongId: shopId, canUseMarketId: 1, receivedCount: 0, usedCount: 0 }
    return Boolean(coupons.add({ ...checkCoupon(body, isGoodsOfShop(shopId)), ...issued }))
  })
  api.post('/mall/coupon/new/edit', ({ body, shopId }) => {
    const { id, belongId, belongFlag, receivedCount, usedCount } = requireCouponOfShop(body.id, shopId)
    // These values come from the stored coupon and replace those in the request. Otherwise, a form
    // opened before the latest claims would reset the counters.
    const kept = { id, belongId, belongFlag, receivedCount, usedCount }
    return Boolean(coupons.change({ ...checkCoupon(body, isGoodsOfShop(shopId)), ...kept }))
  })
  api.post<{ id: string; enabled: 0 | 1 }>(
    '/mall/coupon/new/enableOrDisable',
    ({ body: { id, enabled }, shopId }) => {
      // The message for a coupon that already has the requested state. The change expects the
      // opposite state: enabling requires `enabled` to be 0 beforehand.
      const state = enabled ? '此优惠券已生效' : '此优惠券已作废'
      return Boolean(
        coupons.changeIf(
          requireCouponOfShop(id, shopId).id,
          { enabled: enabled ? 0 : 1 },
          { enabled },
          state,
        ),
      )
    },
  )

  // This response is a plain array, without the usual `code` and `data` around it.
  api.get('/mall/coupon/new/list', ({ query }) => Response.json(filterAndSort(coupons.rows, query)))

  /** Lists the coupons that a customer can use for the given goods at the shop's counter. */
  api.post<{ userId: string; spus: { spuId: string }[] }>(
    '/mall/coupon/new/beforeorder/list',
    ({ body: { userId, spus, ...query } }) => {
      // Takes the shop from the stored goods, because the request contains only the ids.
      const bought = spus
        .map(({ spuId }) => goods.get(spuId))
        .map(({ id, shopId }) => ({ spuId: id, shopId }))
      // Each result has the fields of the coupon, with the claim nested in `couponUser`, so `id`
      // is the coupon's id and `couponUser.id` the claim's. One matching product among those
      // bought is enough.
      const usable = couponUsers.rows
        .filter((one) => one.userId === userId)
        .map((couponUser) => ({ ...coupons.get(couponUser.couponId), couponUser }))
        .filter((coupon) => isCouponUsableToday(coupon, coupon.couponUser))
        .filter((coupon) => coupon.offlineUse && bought.some((one) => isCouponForGoods(coupon, one)))
      return paginate(usable, query)
    },
  )
}
