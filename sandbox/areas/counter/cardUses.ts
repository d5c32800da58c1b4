/*
 * Serves the figures of a held card and the list of services that were had with it. Paid orders
 * that refer to a service on the card supply the real entries, and `sampleUses` fills up the rest
 * until the card's `used` counts are accounted for. The two list endpoints share this result and
 * differ in field names and paging. The list is worked out from the current rows at the time of
 * the request, so a new or cancelled order shows up without further bookkeeping.
 */
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import { daysAgo, pick, pseudoRandom } from '../../frame/values.ts'
import { type Order, isDeal } from '../orders/order.ts'
import type { User } from '../shared/session.ts'
import type { UserCard } from './cards.samples.ts'

const DAY = 86_400_000

const assetCategories = { 1: 200, 2: 201, 3: 202 }

/** The services that a sample card was used for, spread over the days since it was issued. */
function sampleUses({ id, serviceRights, startTime }: UserCard, paid: Order[], staff: User[]) {
  const days = Math.floor((Date.now() - Date.parse(startTime)) / DAY)
  return serviceRights.flatMap(({ id: packageId, rightName, used }, place) => {
    const length = used - paid.filter((order) => order.packageId === packageId).length
    // A `length` of 0 or less gives an empty list, so the division by `length` isn't reached. With
    // 31 days and 3 records, the records are 1, 11 and 21 days old.
    return Array.from({ length }, (_, n) => ({
      id: `${id}${place}${n}`,
      service: rightName ?? '',
      staff: staff.length ? pick(staff, n + place).nickName : '',
      time: daysAgo(1 + Math.floor((n * (days - 1)) / length), pseudoRandom(n + place, 97) / 97),
    }))
  })
}

export const cardUses: Part = (api, { orders, userCards, users }) => {
  const heldCard = (card = '', user = '') =>
    userCards.rows.find((one) => one.id === card && one.userId === user) ?? refuse('会员卡不存在')

  /** Each service that was had with a card, the last one first. */
  function servedOn(card: UserCard) {
    const staff = users.rows.filter(
      (one) => ['2', '3', '9'].includes(one.type) && one.shopIds.includes(card.shopId),
    )
    // `packageId` is compared with the id of the service on this card, not with the id of the
    // goods. Orders that used the same service on another card therefore don't match.
    const paid = orders.rows.filter(
      (order) => isDeal(order) && card.serviceRights.some(({ id }) => id === order.packageId),
    )
    const served = paid
      .filter((order) => order.verifyTime)
      .map(({ id, listOrderItem, verifyUserName, verifyTime }) => ({
        id,
        service: listOrderItem[0]!.spuName,
        staff: verifyUserName,
        time: verifyTime,
      }))
    // The times are compared as text. This gives the right order only as long as both sources
    // write them in the same format, with the year first.
    return [...served, ...sampleUses(card, paid, staff)].sort((one, other) =>
      other.time.localeCompare(one.time),
    )
  }

  api.get('/das/front/card/:user/info/:card', ({ params }) => {
    const card = heldCard(params.card, params.user)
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
    const card = heldCard(params.card, params.user)
    const log = servedOn(card).map(({ id, service, staff, time }) => ({
      id,
      serviceName: service,
      staffName: staff,
      serviceProviderName: card.shopName,
      createdTime: time,
    }))
    // Accepts two pairs of names for the paging parameters. `current` and `size` win if both are
    // sent.
    return paged(log, { current: current ?? page, size: size ?? pageSize })
  })

  api.get('/mall/orderInfo/gelectCardServiceUseRecord', ({ query }) =>
    servedOn(heldCard(query.userPackageId, query.userId)).map(({ service, staff, time }) => ({
      spuName: service,
      verifyUserName: staff,
      writeOffTime: time,
    })),
  )
}
