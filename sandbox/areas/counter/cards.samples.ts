import {
  timeDaysAgo,
  sampleIdGenerator,
  samplePicturePath,
  pseudoRandom,
  timeText,
  roundMoney,
} from '../../framework/values.ts'
import { type Customer, listLongStandingCustomers } from '../customers/customers.samples.ts'
import type { Goods } from '../goods/goods.ts'
import type { Coupon } from '../marketing/coupons.samples.ts'
import type { Shop } from '../shop/shops.ts'

/** Builds the types of benefits that cards and member levels can contain. 1: coupons, 2: points, 3: services, 4: discounts */
export function sampleCardBenefitTypes(): { id: string; type: number }[] {
  const id = sampleIdGenerator('rightsinterests')
  return [1, 2, 3, 4].map((type) => ({ id: id(), type }))
}

export type CardBenefitType = ReturnType<typeof sampleCardBenefitTypes>[number]

export interface GrantedRight {
  rightId?: string | number
  rightName?: string
  num: number | null
  discount?: number | null
}

interface SampleCardProduct {
  /** Index in the list of sample shops. */
  shop: number
  /** 1: stored value, 2: period of time, 3: number of uses */
  cardType: 1 | 2 | 3
  name: string
  amount: number
  giveAmount?: number
  days?: number
  /** Shops that accept the card. 3 (default): only the shop that sells the card, 4: also its joint shops */
  scope?: 4
  status?: -1
}

const cardProducts: SampleCardProduct[] = [
  { shop: 0, cardType: 1, name: '鲜果储值卡 充500送50', amount: 500, giveAmount: 50 },
  { shop: 0, cardType: 1, name: '鲜果储值卡 充1000送120', amount: 1000, giveAmount: 120 },
  {
    shop: 0,
    cardType: 1,
    name: '企业福利储值卡（年度采购专享，含节日礼盒配送）',
    amount: 50000,
    giveAmount: 8000,
  },
  { shop: 0, cardType: 1, name: '开业储值卡', amount: 200, status: -1 },
  { shop: 1, cardType: 1, name: '素颜坊尊享储值卡', amount: 3000, giveAmount: 500 },
  { shop: 1, cardType: 2, name: '护理月卡', amount: 899, days: 30 },
  { shop: 1, cardType: 2, name: '护理年卡', amount: 6880, days: 365 },
  { shop: 1, cardType: 3, name: '剪发10次卡', amount: 880 },
  { shop: 3, cardType: 3, name: '少儿美术10次卡', amount: 780 },
  { shop: 2, cardType: 1, name: '家常菜储值卡', amount: 500, giveAmount: 30, scope: 4 },
]

export function sampleCardProducts(
  shops: Shop[],
  goods: Goods[],
  coupons: Coupon[],
  rights: CardBenefitType[],
) {
  const id = sampleIdGenerator('rechargecard')
  return cardProducts.map(
    ({ shop: place, cardType, name, amount, giveAmount = 0, days, ...option }, index) => {
      const shop = shops[place]!
      const services = goods.filter((one) => one.shopId === shop.id && one.goodsType === 2).slice(0, 2)
      const coupon = coupons.find((one) => one.belongId === shop.id)!
      const group = (risType: number, granted: GrantedRight[]) => ({
        id: rights.find((right) => right.type === risType)!.id,
        risType,
        giveType: risType === 4 ? 3 : 1,
        rights: granted,
      })
      const served = group(
        3,
        services.map((one) => ({ rightId: one.id, rightName: one.name, num: 10, discount: null })),
      )
      return {
        id: id(),
        shopId: shop.id,
        shopName: shop.name,
        name,
        cardType,
        icon: samplePicturePath('card'),
        amount,
        balance: amount,
        giveAmount,
        effectiveType: days ? 2 : 1,
        effectiveValue: String(days ?? -1),
        onlineBuy: 1,
        scope: option.scope ?? 3,
        num: '-1',
        distributionFlag: 'false',
        distributionId: '',
        distributionName: '',
        commissionBase: '',
        descrition: '仅限本人使用，售出后不兑换现金。',
        sort: index,
        status: option.status ?? 1,
        ris:
          cardType === 1
            ? [
                group(1, [{ rightId: coupon.id, rightName: coupon.name, num: 2, discount: null }]),
                group(2, [{ num: amount / 10 }]),
                served,
                group(4, [{ rightId: -1, rightName: '全部商品', num: null, discount: 9.5 }]),
              ]
            : [served],
        createTime: timeDaysAgo(120 - index, 0.5),
      }
    },
  )
}

export type CardProduct = ReturnType<typeof sampleCardProducts>[number]

/** Generates an id for each service on a customer's card. The shop needs this id to redeem the service. */
const entitlementId = sampleIdGenerator('packagedetail')

/** Fields of a card product or service bundle that are needed to issue a card to a customer. */
export type Issuable = Omit<
  CardProduct,
  | `distribution${string}`
  | 'icon'
  | 'onlineBuy'
  | 'num'
  | 'commissionBase'
  | 'descrition'
  | 'sort'
  | 'createTime'
>

/** Builds the card that a customer receives. `usedShare` is the part of the card that is already used, from 0 to 1. */
export function buildUserCard(card: Issuable, customer: Customer, startTime = timeText(), usedShare = 0) {
  const granted = (risType: number) => card.ris.find((group) => group.risType === risType)?.rights ?? []
  const total = Number(card.balance) + Number(card.giveAmount)
  const remainAmount = roundMoney(total * (1 - usedShare))
  const days = Math.floor((Date.now() - Date.parse(startTime)) / 86_400_000)
  const serviceRights = granted(3).map((right) => {
    // Sample customers use a service at most once a day, so the number of uses is limited to the card's age in days.
    const uses = Math.min(Math.round(Number(right.num) * usedShare), days)
    return { ...right, id: entitlementId(), num: Number(right.num) - uses, used: uses }
  })
  const end =
    card.effectiveType === 3
      ? Date.parse(`${card.effectiveValue}T23:59:59`)
      : card.effectiveType === 2 && Date.parse(startTime) + Number(card.effectiveValue) * 86_400_000
  return {
    card,
    cardId: card.id,
    /** Id of the order if the card was issued for a purchased service bundle, or in exchange for such a card. Otherwise empty. */
    orderId: '',
    cardName: card.name,
    cardType: card.cardType,
    scope: card.scope,
    status: card.status,
    shopId: card.shopId,
    shopName: card.shopName,
    userId: customer.id,
    nickName: customer.nickName,
    phone: customer.phone,
    headimgUrl: customer.headimgUrl,
    /** Price of the card. Doesn't change with the balance. */
    amount: Number(card.amount),
    remainAmount,
    totalRechargeAmount: Number(card.amount),
    remainNum: serviceRights.reduce((sum, right) => sum + right.num, 0),
    startTime,
    endTime: end ? timeText(end) : '',
    consumeTimes: serviceRights.reduce((sum, right) => sum + right.used, 0),
    consumPrice: roundMoney(total - remainAmount),
    serviceRights,
    couponRights: granted(1).map((right) => ({ ...right, used: Math.floor(Number(right.num) * usedShare) })),
    discountRights: granted(4),
    /** Points that the customer got with the card. */
    points: Number(granted(2)[0]?.num ?? 0),
  }
}

/** Builds the amounts that customers can add to stored-value cards. From 500 yuan, the customer also gets a coupon. */
export function sampleRechargeOptions(cards: CardProduct[], coupons: Coupon[]) {
  const id = sampleIdGenerator('investoption/card')
  return cards
    .filter((card) => card.cardType === 1)
    .flatMap((card) =>
      [100, 300, 500, 1000].map((giveAmount) => ({
        id: id(),
        cardId: card.id,
        giveAmount,
        coupons: coupons
          .filter((coupon) => giveAmount >= 500 && coupon.belongId === card.shopId)
          .slice(0, 1)
          .map(({ id, name }) => ({ id, name })),
      })),
    )
}

/** Builds partly used cards for some sample customers of each shop. */
export function sampleUserCards(cards: CardProduct[], customers: Customer[]) {
  const id = sampleIdGenerator('rechargecard/user')
  return cards.flatMap((card, index) =>
    listLongStandingCustomers(card.shopId, customers)
      .filter((_, place) => (place + index) % 3 === 0)
      .map((customer, place) => {
        const days = place && 7 * place + index
        // Cards that were bought today are still unused, except stored-value cards.
        const used = days || card.cardType === 1 ? pseudoRandom(place + index, 10) / 10 : 0
        const createTime = timeDaysAgo(days, 0.7)
        return { id: id(), ...buildUserCard(card, customer, createTime, used), createTime }
      }),
  )
}

export type UserCard = ReturnType<typeof sampleUserCards>[number]

/** Whether the card is neither void nor expired. */
export const isCardValid = ({ status, endTime }: UserCard): boolean =>
  status === 1 && !(endTime && Date.parse(endTime) < Date.now())

/** Returns how many days a card is still valid, rounded up. Returns 0 for a card without an end date. */
export const daysLeft = ({ endTime }: UserCard): number =>
  endTime ? Math.max(0, Math.ceil((Date.parse(endTime) - Date.now()) / 86_400_000)) : 0

export const isValidCardOf =
  (userId: unknown): ((card: UserCard) => boolean) =>
  (card: UserCard) =>
    card.userId === userId && isCardValid(card)
