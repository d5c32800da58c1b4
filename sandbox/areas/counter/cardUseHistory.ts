/*
 * Answers requests about a customer's card: its key figures and the history of services redeemed
 * with it. The history joins orders with generated sample records, because sample cards start out
 * with uses that no order accounts for. Both history endpoints look up the card by its id and its
 * holder, then reshape the same merged list. Nothing is stored, so the sample records are built
 * again for each request.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, pickCyclic, pseudoRandom } from '../../framework/values.ts'
import { type Order, isPaidAndKept } from '../orders/order.ts'
import type { User } from '../shared/session.ts'
import type { UserCard } from './cards.samples.ts'

const DAY = 86_400_000

/**
 * The keys are values of `cardType`: stored value, period of time and number of uses.
 */
const assetCategories = { 1: 200, 2: 201, 3: 202 }

/** Builds sample records of redeemed services, spread over the days since the card was issued. */
function sampleUses({ id, serviceRights, startTime }: UserCard, paid: Order[], staff: User[]) {
  const days = Math.floor((Date.now() - Date.parse(startTime)) / DAY)
  return serviceRights.flatMap(({ id: packageId, rightName, used }, place) => {
    // Redeeming a service for an order also raises `used`, so these orders are subtracted to avoid
    // counting them twice. With 5 uses and 2 orders, 3 sample records remain.
    const length = used - paid.filter((order) => order.packageId === packageId).length
    // Record 0 is one day old and the following ones go back towards the start of the card. With
    // 11 days and 5 records, they are 1, 3, 5, 7 and 9 days old.
    return Array.from({ length }, (_, n) => ({
      id: `${id}${place}${n}`,
      service: rightName ?? '',
      staff: staff.length ? pickCyclic(staff, n + place).nickName : '',
      time: timeDaysAgo(1 + Math.floor((n * (days - 1)) / length), pseudoRandom(n + place, 97) / 97),
    }))
  })
}

export const cardUseHistoryEndpoints: EndpointGroup = (api, { orders, userCards, users }) => {
  const findHeldCard = (card = '', user = '') =>
    userCards.rows.find((one) => one.id === card && one.userId === user) ?? refuse('会员卡不存在')

  /** Returns the redeemed services of a card, latest first. */
  function servicesUsed(card: UserCard) {
    const staff = users.rows.filter(
      (one) => ['2', '3', '9'].includes(one.type) && one.shopIds.includes(card.shopId),
    )
    const paid = orders.rows.filter(
      (order) => isPaidAndKept(order) && card.serviceRights.some(({ id }) => id === order.packageId),
    )
    // An order without a `verifyTime` isn't listed yet, but it is still in `paid` and so already
    // reduces the number of sample records.
    const served = paid
      .filter((order) => order.verifyTime)
      .map(({ id, listOrderItem, verifyUserName, verifyTime }) => ({
        id,
        service: listOrderItem[0]!.spuName,
        staff: verifyUserName,
        time: verifyTime,
      }))
    return [...served, ...sampleUses(card, paid, staff)].sort((one, other) =>
      other.time.localeCompare(one.time),
    )
  }

  api.get('/das/front/card/:user/info/:card', ({ params }) => {
    const card = findHeldCard(params.card, params.user)
    return {
      uid: card.cardId,
      assetCategory: assetCategories[card.cardType],
      total: card.totalRechargeAmount,
      bound: card.card.giveAmount,
      current: card.consumPrice,
      createdTime: card.startTime,
      expiryDate: card.endTime,
    }
  })

  api.get('/das/front/card/:user/log/:card', ({ params, query: { current, page, size, pageSize } }) => {
    const card = findHeldCard(params.card, params.user)
    const log = servicesUsed(card).map(({ id, service, staff, time }) => ({
      id,
      serviceName: service,
      staffName: staff,
      serviceProviderName: card.shopName,
      createdTime: time,
    }))
    return paginate(log, { current: current ?? page, size: size ?? pageSize })
  })

  api.get('/mall/orderInfo/gelectCardServiceUseRecord', ({ query }) =>
    servicesUsed(findHeldCard(query.userPackageId, query.userId)).map(({ service, staff, time }) => ({
      spuName: service,
      verifyUserName: staff,
      writeOffTime: time,
    })),
  )
}
