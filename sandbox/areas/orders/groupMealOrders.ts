/*
 * Lets a simulated customer order group meals through `customerPhone`. The offer turns SKUs,
 * add-ons and delivery times into text labels, and the entered labels come back to
 * `placeMealOrder`. This function rebuilds the choices, matches the labels against them and checks
 * the quantity before it builds, prices and places the order. The labels thus serve as keys, so
 * the offer and the order must create them with the same functions.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import { type Goods, skuSpecText } from '../goods/goods.ts'
import { pickSampleCustomerOfShop } from '../shared/customerPhone.ts'
import { homeDelivery } from './offerOrderActionsToCustomer.ts'
import { groupMeal, buildOrder } from './order.ts'
import { addresses } from './orders.samples.ts'
import { placeOrder } from './trade.ts'

/**
 * The keys are both the labels on offer and the values that come back. `checkCount` compares with
 * `送餐` literally, so a renamed key has to change there too.
 */
const deliveryWays = { 送餐: homeDelivery, 自提: 2 }
const noAddOn = '不加料'

/** Returns the available SKUs of a meal, by the label that the customer sees. */
const specsByLabel = ({ skus }: Goods) =>
  new Map(
    skus
      .filter(({ enable, stock }) => enable === '1' && Number(stock) > 0)
      .map((sku) => [`${skuSpecText(sku) || '标准份'} ￥${sku.salesPrice}`, sku]),
  )
const addOnsByLabel = ({ materials }: Goods) =>
  new Map(
    (materials ?? [])
      .flatMap(({ values }) => values ?? [])
      .filter(({ enable, stock }) => enable === '1' && Number(stock) > 0)
      .map((addOn) => [`${addOn.name} +${addOn.price}`, addOn]),
  )

/** Returns the delivery times within the next week for which a meal can still be booked. */
function bookableTimes({ hasSaleTime, saleDate, saleTime }: Goods): string[] {
  if (hasSaleTime !== '1') return ['不限时间']
  const now = new Date()
  // The `Date` constructor carries surplus days over into the next month, so no check for the end
  // of the month is needed.
  const dayIn = (days: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days)
  // Offsets 0 to 7 cover today up to the same weekday next week. `getDay()` returns 0 for Sunday,
  // which `saleDate` lists as 7.
  return Array.from({ length: 8 }, (_, days) => days)
    .filter((days) => saleDate?.includes(String(dayIn(days).getDay() || 7)))
    .flatMap((days) =>
      (saleTime?.saleTimes ?? [])
        .filter(({ type, beginTime }) => {
          // `beginTime` is the booking deadline. For type `0` it falls on the day before delivery,
          // so such a meal can't be booked for today: its deadline was yesterday.
          const lastDay = timeText(dayIn(type === '0' ? days - 1 : days)).slice(0, 10)
          // Compares text, not dates. This works only while hours have two digits, because `9:00`
          // would sort after `10:00`.
          return `${lastDay} ${beginTime}` > timeText(now)
        })
        .map(({ name, canDeliverableTime }) => {
          // Drops the seconds, e.g. `11:00:00-12:30:00` becomes `11:00-12:30`.
          const span = canDeliverableTime.replace(/(\d+:\d+):\d+/g, '$1')
          return `${timeText(dayIn(days)).slice(5, 10)} ${name} ${span}`
        }),
    )
}

export const offerGroupMealsToCustomer: EndpointGroup = (_api, store) => {
  const { customerPhone, goods, groupMealApplications } = store

  /** Refuses the order if the number of meals is outside the meal's limits or too low for a delivery. */
  function checkCount({ shopId, startSaleNum, maxBuyNum }: Goods, quantity: number, way: string): void {
    // `isOffered` admits only meals of shops with an application, so the lookup finds one.
    const toDeliver = groupMealApplications.rows.find((one) => one.shopId === shopId)!.bootstrapSetup
    if (quantity < Number(startSaleNum ?? 1)) refuse(`${startSaleNum}份起售`)
    if (way === '送餐' && quantity < toDeliver) refuse(`${toDeliver}份起送`)
    // A missing limit or a limit of 0 means that any number can be bought.
    if (Number(maxBuyNum) && quantity > Number(maxBuyNum)) refuse(`最多购买${maxBuyNum}份`)
  }

  function placeMealOrder(meal: Goods, { spec = '', addOn = '', time = '', way = '', count = '' }) {
    const sku = specsByLabel(meal).get(spec) ?? refuse('请选择规格')
    const added = addOnsByLabel(meal).get(addOn)
    if (!added && addOn !== noAddOn) refuse('该加料已售完')
    // The times are worked out again here, so a slot whose deadline has passed since the form was
    // shown is refused.
    if (!bookableTimes(meal).includes(time)) refuse('该时段不可预订')
    // Empty text, other non-numbers, zero and negative numbers all become 1, and fractions are
    // rounded down: `2.7` gives 2.
    const quantity = Math.max(1, Math.floor(Number(count)) || 1)
    checkCount(meal, quantity, way)
    const buyer = pickSampleCustomerOfShop(meal.shopId, store)
    const order = buildOrder({
      kind: groupMeal,
      shopId: meal.shopId,
      buyer,
      createTime: timeText(),
      bought: [
        {
          spuId: meal.id,
          skuId: sku.id,
          spuName: meal.name,
          specInfo: [skuSpecText(sku), added?.name, time].filter(Boolean).join('，'),
          picUrl: meal.picUrls[0] ?? '',
          salesPrice: Number(sku.salesPrice),
          quantity,
          addOn: added?.name,
        },
      ],
    })
    const packagingAmount = Number(meal.packagingAmount ?? 0)
    // Add-ons are charged per meal, packaging once per order. Three meals with an add-on for 2 and
    // packaging for 1 raise the price by 6 + 1 = 7.
    const orderMaterialPrice = roundMoney(Number(added?.price ?? 0) * quantity)
    // The fields after `...order` replace those from `buildOrder`, including `paymentPrice`. An
    // unknown way is refused here, before anything is placed.
    const booked = {
      ...order,
      name: meal.name,
      deliveryWay: deliveryWays[way as keyof typeof deliveryWays] ?? refuse('请选择取餐方式'),
      packagingAmount,
      orderMaterialPrice,
      paymentPrice: roundMoney(order.paymentPrice + packagingAmount + orderMaterialPrice),
      storeOrderNo: `T${order.orderNo.slice(-3)}`,
      orderLogistics: {
        userName: buyer.nickName,
        telNum: buyer.phone,
        address: addresses[0]!,
        message: '',
      },
    }
    placeOrder(store, booked, [])
  }

  const isOffered = ({ subGoodsType, shelf, verifyStatus, shopId }: Goods) =>
    subGoodsType === '1' &&
    Number(shelf) === 1 &&
    verifyStatus === '1' &&
    groupMealApplications.rows.some((one) => one.shopId === shopId && one.status === 1 && one.enable === 1)

  // Passes a function instead of a list, so that goods, labels and times are determined when it is
  // called, not at registration.
  customerPhone.offer(() =>
    goods.rows.filter(isOffered).map((meal) => ({
      id: meal.id,
      about: () => ({ title: meal.name, note: `${meal.shopName} 团餐` }),
      entries: {
        spec: [...specsByLabel(meal).keys()],
        addOn: [noAddOn, ...addOnsByLabel(meal).keys()],
        time: bookableTimes(meal),
        way: Object.keys(deliveryWays),
        count: '份数',
      },
      answers: { order: { text: '下单', act: (entered) => placeMealOrder(meal, entered) } },
    })),
  )
}
