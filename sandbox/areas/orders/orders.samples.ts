/*
 * Generates the sample orders from the shops, customers, goods and cards that are already in the
 * store, so those tables have to be filled first. Each `of…` list covers one sort of sale and
 * chooses buyer, status, time and items from a running number `n`. It hands them to `order`, which
 * lets `buildOrder` create an unpaid order and then replaces the fields for payment, delivery and
 * billing to match the status. Group meals are adjusted once more afterwards, because their
 * delivery states come from a table.
 */
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  roundMoney,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { CardProduct } from '../counter/cards.samples.ts'
import { listLongStandingCustomers } from '../customers/customers.samples.ts'
import type { Goods } from '../goods/goods.ts'
import {
  type OrderedItem,
  type Purchase,
  cancelledStatus,
  cardSale,
  consultation,
  groupMeal,
  kinds,
  buildOrder,
  quickCash,
} from './order.ts'

/**
 * Numbers of goods orders by position in `sellers`. A shop beyond the fourth has no entry and gets
 * no goods orders.
 */
const ordersPerShop = [96, 40, 28, 14]
/**
 * In this list and the next, 6 stands for any cancelled order. `ofGoods` replaces it with the code
 * of the order type, e.g. 5 for services and 4 for coupons.
 */
const recentStatuses = [1, 0, 13, 2, 1, 4, 0, 9, 2, 1, 6]
const settledStatuses = [3, 3, 4, 3, 6, 2, 3]

/**
 * `as const` keeps each entry a pair, so that the name and the price have their own types when
 * they are taken apart in `ofConsultations`.
 */
const questions = [
  ['图文咨询（一次）', 29],
  ['图文咨询（三十天）', 99],
] as const

const pointId = sampleIdGenerator('afhalen')
/**
 * Created once when the module loads, so all sample orders share these two points.
 */
const pickUpPoints = [pointId(), pointId()]

/** Sample texts and pictures that a customer has sent for the greeting card in a gift box. */
const greetingCard = () => [
  { name: '贺卡封面', valueType: 1, value: samplePicturePath('lotus') },
  { name: '贺卡内页照片', valueType: 3, value: ['cup', 'tea', 'qrcode'].map(samplePicturePath) },
  { name: '贺卡留言', valueType: 2, value: '祝外婆身体健康，天天开心！' },
]

export const addresses = [
  '江苏省苏州市吴中区吴中东路258号云锦花园12幢1单元1802室',
  '江苏省苏州市姑苏区十梓街48号',
  '江苏省苏州市工业园区星湖街328号创意产业园3栋501',
]

/**
 * Values of `deliveryWay`. The next line holds values of `deliveryStatus`, which are texts.
 */
const [delivered, fetched] = [1, 2]
const [asked, accepted, onTheWay] = ['0', '1', '20']
/** States of the sample group meals: `[status, deliveryWay, deliveryStatus]` */
const mealStates = [
  [1, delivered, asked],
  [0, fetched, asked],
  [1, fetched, asked],
  [1, delivered, accepted],
  [2, delivered, accepted],
  [1, fetched, accepted],
  [2, delivered, onTheWay],
  [13, fetched, accepted],
  [4, fetched, accepted],
  [0, delivered, asked],
  [3, delivered, onTheWay],
  [6, delivered, asked],
] as const

/**
 * Apart from 13, `order` keeps the status as it is. A cancelled sale must therefore already have
 * the code of its order type.
 */
interface Sale extends Purchase {
  status: number
  /** Id of the customer's card that was issued with the order. */
  relationId?: string
}

/**
 * Each call starts with new id generators and a new counter. All lists share them, so adding
 * orders to one list changes the order numbers in the lists that are built after it.
 */
export function sampleOrders({ cards, consigned, customers, goods, sellers, userCards, users }: Store) {
  const id = sampleIdGenerator('orderinfo')
  const itemId = sampleIdGenerator('orderitem')
  const addressId = sampleIdGenerator('useraddress')
  // A shop with orders from the counter needs at least one such user, because `order` reads the id
  // of the one it picks.
  const staffOf = (shopId: string) =>
    users.rows.filter((user) => ['1', '2', '3'].includes(user.type) && user.shopIds.includes(shopId))

  /** Counts the orders of all shops, so that orders from the same second get different numbers. */
  let count = 0

  function order({ relationId, ...sale }: Sale, n: number) {
    const { kind, buyer, createTime } = sale
    // The remainders of `n` divide goods orders among three ways of delivery. With n = 0 a courier
    // brings the goods, with n = 2 the customer collects them at the shop, and with n = 5 at a
    // pickup point. The remainder 5 of 6 implies the remainder 2 of 3, so an order is never given
    // to both a courier and a pickup point.
    const courier = kind.orderType === 1 && n % 3 !== 2
    // Only orders for pickup can be in preparation (status 13).
    const status = courier && sale.status === 13 ? 1 : sale.status
    const placed = buildOrder(sale)
    const { salesPrice } = placed
    // The cancelled code depends on the order type: a coupon order with status 4 is unpaid, while
    // a goods order with status 4 is paid.
    const isPay = [0, 5, 6, 9, cancelledStatus(kind)].includes(status) ? '0' : '1'
    /** Whether the customer collects the goods from a neighbour who runs a pickup point. */
    const atNeighbour = kind.orderType === 1 && n % 6 === 5
    /** Whether the order was created at the counter, where the customer pays and takes the goods along. */
    const isBilled = status === 3 && !courier && !atNeighbour && ![3, 4].includes(kind.orderType)
    // Compares the object itself, so card sales must pass the `cardSale` constant and not a copy
    // of it.
    const paymentCouponPrice = kind !== cardSale && salesPrice >= 200 && n % 4 === 0 ? 12 : 0
    const freightPrice = courier && salesPrice < 99 ? 8.5 : 0
    const packagingAmount = kind.orderType === 7 ? 1 : 0
    // The total from `buildOrder` contains no freight, packaging or coupon, so it is calculated
    // again. Goods for 80 yuan with n = 1 cost 80 + 8.5 = 88.5. Goods for 240 yuan with n = 4 have
    // free delivery and a coupon: 240 - 12 = 228.
    const paymentPrice = roundMoney(salesPrice + freightPrice + packagingAmount - paymentCouponPrice)
    // Fields below `...placed` replace the values from `buildOrder`. Above it they would be
    // overwritten, e.g. `status` would be 0 again.
    return {
      // `relationId` comes first because Node is slow if a long object literal begins with a spread, see `buildOrder`.
      relationId,
      ...placed,
      platformOrderType: kind === cardSale ? 1 : 0,
      id: id(),
      billedBy: isBilled ? pickCyclic(staffOf(sale.shopId), n).id : '',
      orderNo: createTime.replace(/\D/g, '') + (1000 + pseudoRandom(count++, 9000)),
      status,
      isPay,
      appraisesStatus: status === 3 ? '1' : '0',
      deliveryWay: courier ? 1 : atNeighbour ? 4 : 2,
      afhalenId: courier || kind.orderType !== 1 ? '' : pickCyclic(pickUpPoints, n),
      deliveryStatus: status === 2 ? '1' : '0',
      deliveryOrderSn: kind.orderType === 7 && status === 2 ? `PS${100200 + n}` : '',
      noGoodsType: courier && n % 12 === 0 ? 1 : 0,
      userAddressId: addressId(),
      orderLogistics: [1, 7].includes(kind.orderType)
        ? { userName: buyer.nickName, telNum: buyer.phone, address: pickCyclic(addresses, n), message: '' }
        : null,
      storeOrderNo: `A${String(1 + n).padStart(3, '0')}`,
      freightPrice,
      packagingAmount,
      paymentCouponPrice,
      paymentPrice,
      paymentType: String(1 + (n % 2)),
      userMessage: n % 8 === 3 ? '麻烦放在门卫处，到了请打电话，谢谢！' : '',
      paymentVoucher: status === 9 ? samplePicturePath('voucher') : '',
      listOrderItem: placed.listOrderItem.map((item) => ({
        ...item,
        id: itemId(),
        subSpecInfo: item.spuName.includes('礼盒') ? greetingCard() : [],
      })),
      paymentTime: isPay === '1' ? createTime : '',
    }
  }

  // `n` selects both the variant and the quantity. With n = 16, 33 and so on, 24 pieces are
  // ordered. A variant without specifications gets an empty `specInfo`.
  function orderedItem(one: Goods, n: number): OrderedItem {
    const sku = pickCyclic(one.skus, n)
    return {
      spuId: one.id,
      skuId: sku.id,
      spuName: one.name,
      specInfo: sku.specs[0]?.specValueName ?? '',
      picUrl: one.picUrls[0]!,
      salesPrice: Number(sku.salesPrice),
      quantity: n % 17 === 16 ? 24 : 1 + pseudoRandom(n, 3),
    }
  }

  const ofGoods = sellers.flatMap((shop, place) => {
    const count = ordersPerShop[place]!
    // Goods with `subGoodsType` "1" are left to `ofGroupMeals`.
    const offered = goods.rows.filter((one) => one.shopId === shop.id && one.subGoodsType !== '1')
    const buyers = listLongStandingCustomers(shop.id, customers.rows)
    return Array.from({ length: count }, (_, n) => {
      const first = pickCyclic(offered, 7 * n)
      // An order has a single kind, so a second item must have the same `goodsType` as the first.
      const others = offered.filter((one) => one.goodsType === first.goodsType && one !== first)
      // Spreads the orders over about five weeks, with a cluster on the current day. With 96
      // orders, n = 0 to 14 give 0 days, n = 15 gives ceil(6.25 - 6) = 1 and n = 95 gives
      // ceil(39.58 - 6) = 34.
      const days = Math.max(0, Math.ceil((40 * n) / count - 6))
      const kind = kinds[first.goodsType]!
      // There are only a few sample orders for service bundles. They all get the statuses of recent orders, so that some of them
      // are still open.
      const isOpen = days < 3 || kind.orderType === 5
      // The offset of 4 per shop moves the place in the list where a shop starts.
      const status = pickCyclic(isOpen ? recentStatuses : settledStatuses, n + 4 * place)
      // Orders with n = 1, 4, 7 and so on, and those with n = 15, 31 and so on, contain a second
      // item. Both items get their quantity from the same `n`, so the quantities are equal.
      return order(
        {
          kind,
          shopId: shop.id,
          buyer: pickCyclic(buyers, 5 * n),
          status: status === 6 ? cancelledStatus(kind) : status,
          createTime: timeDaysAgo(days, pseudoRandom(n, 97) / 97),
          bought: [first, ...(n % 3 === 1 || n % 16 === 15 ? [pickCyclic(others, n)] : [])].map((one) =>
            orderedItem(one, n),
          ),
        },
        n,
      )
    })
  })

  const boughtCard = ({ id: spuId, name: spuName, amount: salesPrice }: CardProduct): OrderedItem => ({
    spuId,
    skuId: '',
    spuName,
    specInfo: '',
    picUrl: samplePicturePath('card'),
    salesPrice,
    quantity: 1,
  })

  // Each issued card gets the order that it was bought with, linked by `relationId` and created at
  // the same time. Since these orders are completed and involve no delivery, `order` enters an
  // employee in `billedBy`.
  const ofCards = userCards.rows.map((card, n) =>
    order(
      {
        kind: cardSale,
        shopId: card.shopId,
        buyer: customers.get(card.userId),
        status: 3,
        createTime: card.createTime,
        bought: [boughtCard(cards.get(card.cardId))],
        relationId: card.id,
      },
      n,
    ),
  )

  /** Sample orders for cards that weren't sold: an unpaid and a cancelled order for each shop. */
  const ofUnsoldCards = sellers.flatMap((shop) => {
    const [buyer] = listLongStandingCustomers(shop.id, customers.rows)
    const [card] = cards.rows.filter((one) => one.shopId === shop.id)
    // Destructuring an empty list gives `undefined`, so a shop without customers or cards is
    // skipped.
    if (!buyer || !card) return []
    // The first order is unpaid and from today, the second is cancelled (status 5 for card sales)
    // and a day older. Neither has a `relationId`, because no card was issued.
    return [0, cancelledStatus(cardSale)].map((status, n) =>
      order(
        {
          kind: cardSale,
          shopId: shop.id,
          buyer,
          status,
          createTime: timeDaysAgo(n, 0.6),
          bought: [boughtCard(card)],
        },
        n,
      ),
    )
  })

  /** Orders for consignment goods, in every status that such an order can have. */
  const ofConsigned = sellers.flatMap((shop) => {
    const taken = consigned.rows.filter((one) => one.shopId === shop.id && one.verifyStatus === '1')
    const buyers = listLongStandingCustomers(shop.id, customers.rows)
    // The length is 0 if either list is empty, so the callback never has to pick from an empty
    // list. `ofCoupons` uses the same pattern.
    return Array.from({ length: taken.length && buyers.length && 24 }, (_, n) => {
      const spu = pickCyclic(taken, n)
      return order(
        {
          kind: kinds[spu.goodsType]!,
          shopId: shop.id,
          buyer: pickCyclic(buyers, 3 * n),
          status: pickCyclic([1, 0, 13, 2, 3, 5, 3], n),
          createTime: timeDaysAgo(n + 2, 0.6),
          bought: [orderedItem(spu, n)],
        },
        n,
      )
    })
  })

  // Up to nine customers per shop get one consultation each, from 1 to 9 days ago. The item has no
  // `spuId`, because its name and price come from `questions` and not from the goods table.
  const ofConsultations = sellers.flatMap((shop) =>
    listLongStandingCustomers(shop.id, customers.rows)
      .slice(0, 9)
      .map((buyer, n) => {
        const [spuName, salesPrice] = pickCyclic(questions, n)
        return order(
          {
            kind: consultation,
            shopId: shop.id,
            buyer,
            status: pickCyclic([1, 0, 2, 3, 4, 13, 5, 1], n),
            createTime: timeDaysAgo(n + 1, 0.4),
            bought: [
              {
                spuId: '',
                skuId: '',
                spuName,
                specInfo: '',
                picUrl: samplePicturePath('card'),
                salesPrice,
                quantity: 1,
              },
            ],
          },
          n,
        )
      }),
  )

  const ofCoupons = sellers.flatMap((shop) => {
    const packs = goods.rows.filter((one) => one.shopId === shop.id && one.goodsType === 3)
    const buyers = listLongStandingCustomers(shop.id, customers.rows)
    // For coupons, status 4 means cancelled, so `order` marks these as unpaid, like those with
    // status 0. The orders are 1 to 23 days old.
    return Array.from({ length: packs.length && buyers.length && 12 }, (_, n) =>
      order(
        {
          kind: kinds[3]!,
          shopId: shop.id,
          buyer: pickCyclic(buyers, 3 * n),
          status: pickCyclic([0, 3, 4, 3], n),
          createTime: timeDaysAgo(2 * n + 1, 0.7),
          bought: [orderedItem(pickCyclic(packs, n), n)],
        },
        n,
      ),
    )
  })

  // A quick payment has no goods behind it, so its single item just carries the amount. Status 3
  // makes `order` treat it as created at the counter, with an employee in `billedBy`.
  const ofQuickCash = sellers.flatMap((shop) =>
    listLongStandingCustomers(shop.id, customers.rows)
      .slice(0, 3)
      .map((buyer, n) =>
        order(
          {
            kind: quickCash,
            shopId: shop.id,
            buyer,
            status: 3,
            createTime: timeDaysAgo(3 * n + 1, 0.5),
            bought: [
              {
                spuId: '',
                skuId: '',
                spuName: quickCash.orderTypeDesc,
                specInfo: '',
                picUrl: '',
                salesPrice: pickCyclic([25.5, 8, 130], n),
                quantity: 1,
              },
            ],
          },
          n,
        ),
      ),
  )

  const ofGroupMeals = sellers.flatMap((shop) => {
    const meals = goods.rows.filter((one) => one.shopId === shop.id && one.subGoodsType === '1')
    const buyers = listLongStandingCustomers(shop.id, customers.rows)
    // Goes through the table of states twice, which gives 24 orders for each shop that offers
    // group meals.
    return Array.from({ length: meals.length && 2 * mealStates.length }, (_, n) => {
      const [status, deliveryWay, deliveryStatus] = pickCyclic(mealStates, n)
      const meal = orderedItem(pickCyclic(meals, n), n)
      const isOnTheWay = deliveryStatus === onTheWay
      // There are five orders per day, and a higher `n` means an earlier time. With n = 7 the
      // order is floor(7 / 5) = 1 day old, its time is 1 - 2 / 6 of the day, and it is for 17
      // meals.
      const sale = {
        kind: groupMeal,
        shopId: shop.id,
        buyer: pickCyclic(buyers, 3 * n),
        status,
        createTime: timeDaysAgo(Math.floor(n / 5), 1 - (n % 5) / 6),
        bought: [{ ...meal, specInfo: `${meal.specInfo || '标准份'}，午餐 11:00-13:00`, quantity: 10 + n }],
      }
      // `order` only plans couriers for goods and derives `deliveryStatus` from the status, so the
      // values from the table have to replace its results. `billedBy` is cleared because completed
      // meals would otherwise count as created at the counter.
      return {
        ...order(sale, n),
        billedBy: '',
        deliveryWay,
        deliveryStatus,
        storeMeal: isOnTheWay ? 1 : 0,
        deliveryOrderSn: isOnTheWay ? `PS${100300 + n}` : '',
      }
    })
  })

  // The ids were already assigned while the lists were built, so changing the order here moves
  // rows but doesn't renumber them.
  return [
    ...ofGoods,
    ...ofCards,
    ...ofConsigned,
    ...ofConsultations,
    ...ofUnsoldCards,
    ...ofCoupons,
    ...ofQuickCash,
    ...ofGroupMeals,
  ]
}
