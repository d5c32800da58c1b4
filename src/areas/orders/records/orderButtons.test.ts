/*
 * Runs tables of sample orders and users through `orderButtonRows` and `findNextStepButton` and
 * compares the visible buttons with one line of text. Each table covers one set of rules, and its
 * rows combine the shared order fragments and users declared first with the few fields under test.
 * The fragments build on each other, so a change to one of them shifts the expectations in several
 * tables.
 */
import { expect, test } from 'vitest'
import {
  goodsButtons,
  groupButtons,
  groupMealButtons,
  findNextStepButton,
  serviceButtons,
  orderButtonRows,
} from './orderButtons'
import type { OrderButtonRules, Staff } from './orderButtons'
import type { OrderInfo } from './orderInfo'

const owner: Staff = { tenant: 'other', isShopkeeper: true, mayEdit: true }
const caterer: Staff = { ...owner, tenant: 'catering' }
const accepting: Staff = { ...owner, tenant: 'acceptFirst' }
const visitor: Staff = { ...owner, mayEdit: false }

const fresh = { isPay: '0', status: 0 }
/**
 * Differs from `fresh` only in the type of `status`. The text "0" is truthy, so
 * `isAwaitingPayment` returns false and the rows with this order expect no cancel button.
 */
const unpaid = { isPay: '0', status: '0' }
const paid = { isPay: '1', status: 1, deliveryStatus: '0', storeMeal: 0 }
const accepted = { ...paid, deliveryStatus: 1 }
/**
 * Keeps `deliveryStatus` 1 from `accepted`. Together with status 2 this satisfies `needsCooking`,
 * which is why `mealReady` is expected for goods and group meals if the shop accepts orders.
 */
const sent = { ...accepted, status: 2 }
const [courier, pickUp, point] = [1, 2, 4].map((deliveryWay) => ({ deliveryWay }))

/** Returns the buttons as text. "*" marks the next step, " / " separates the rows. */
const shown = (buttons: OrderButtonRules, order: Partial<OrderInfo>, staff: Staff) => {
  const strips = orderButtonRows(buttons, order as OrderInfo, staff)
  // Searches all rows at once, so only the first processing button in display order gets the star.
  // If `accept` and `ship` are both visible, `accept` wins because its row comes first.
  const next = findNextStepButton(strips.flat())
  return strips
    .map((strip) => strip.map((button) => (button === next ? `*${button}` : button)).join(' '))
    .join(' / ')
}

// More than five buttons are split into rows. A paid courier order has five for `accepting`, so
// they share one row with decline and cancel at its end. For `caterer`, `callCustomer` is the
// sixth, so both rows stay separate and cancel ends the first one.
test.each<[Partial<OrderInfo>, Staff, string]>([
  [fresh, visitor, 'detail cancel'],
  [unpaid, owner, 'detail'],
  [{ ...paid, ...courier }, owner, '*ship detail'],
  [{ ...paid, ...pickUp }, owner, '*handOver detail'],
  [{ ...paid, ...point }, owner, 'detail'],
  [{ ...paid, ...courier, noGoodsType: 1 }, owner, '*orderFromPlatform detail'],
  [{ ...sent, noGoodsType: '1' }, owner, 'track platformOrders detail'],
  [{ status: '13' }, owner, '*notify detail'],
  [{ ...paid, ...courier }, accepting, '*accept ship detail decline cancel'],
  [{ ...accepted, ...courier }, accepting, '*ship detail cancel'],
  [sent, accepting, '*mealReady track detail cancel'],
  [{ ...paid, ...courier }, caterer, '*accept decline cancel / ship callCustomer detail'],
  [sent, caterer, '*mealReady cancel / chat callCustomer callRider detail'],
  [{ status: 3 }, { ...caterer, isShopkeeper: false }, 'callCustomer callRider detail'],
  [{ status: 50 }, caterer, 'chat callCustomer detail'],
])('shows the buttons for a goods order %o and the user %o: %s', (order, staff, buttons) => {
  expect(shown(goodsButtons, order, staff)).toBe(buttons)
})

// With `deliveryStatus` "20", `mealReady` disappears, and a user who isn't a shopkeeper has no
// chat. Four buttons remain, so cancel moves to the end of the single row.
test.each<[Partial<OrderInfo>, Staff, string]>([
  [fresh, owner, 'callCustomer detail cancel'],
  [unpaid, owner, 'callCustomer detail'],
  [{ ...paid, ...courier }, owner, '*accept decline cancel / ship callCustomer detail'],
  [{ ...paid, ...pickUp }, visitor, '*accept decline cancel / handOver callCustomer detail'],
  [{ ...accepted, ...pickUp }, owner, '*handOver callCustomer detail cancel'],
  [{ ...accepted, ...courier, noGoodsType: 1 }, owner, 'callCustomer detail cancel'],
  [sent, owner, '*mealReady cancel / chat callCustomer callRider detail'],
  [
    { ...sent, deliveryStatus: '20' },
    { ...owner, isShopkeeper: false },
    'callCustomer callRider detail cancel',
  ],
  [{ isPay: 1, status: '13' }, owner, 'chat callCustomer callRider *notify detail'],
  [{ status: 50 }, owner, 'chat callCustomer detail'],
])('shows the buttons for a group meal order %o and the user %o: %s', (order, staff, buttons) => {
  expect(shown(groupMealButtons, order, staff)).toBe(buttons)
})

// Here `mayEdit` matters: a visitor loses `handOver` and `cancel`, but keeps `accept` and
// `decline`, whose rules don't read it. `mealReady` needs `storeMeal` 0 and either status 1 with
// `deliveryStatus` 1 or status 2 with 20 or 21, so plain `sent` doesn't show it.
test.each<[Partial<OrderInfo>, Staff, string]>([
  [fresh, owner, 'detail cancel'],
  [fresh, visitor, 'detail'],
  [unpaid, owner, 'detail'],
  [{ ...paid, ...pickUp }, owner, '*accept handOver detail decline'],
  [{ ...paid, ...pickUp }, visitor, '*accept detail decline'],
  [accepted, owner, '*mealReady detail'],
  [{ ...accepted, storeMeal: 1 }, owner, 'detail'],
  [sent, owner, 'detail'],
  [{ ...sent, deliveryStatus: '21' }, owner, '*mealReady detail'],
  [{ status: 13 }, owner, '*prepare detail'],
])('shows the buttons for a service order %o and the user %o: %s', (order, staff, buttons) => {
  expect(shown(serviceButtons, order, staff)).toBe(buttons)
})

// `writeOff` has no star because it isn't one of the processing buttons.
test.each<[Partial<OrderInfo>, Staff, string]>([
  [fresh, visitor, 'detail cancel'],
  [{ status: 13, ...point }, owner, '*pack detail'],
  [{ ...paid, ...point }, owner, '*sendToPoint detail'],
  [{ ...paid, ...point }, accepting, 'detail'],
  [{ ...paid, ...pickUp }, owner, '*handOver detail'],
  [sent, owner, 'writeOff detail'],
])('shows the buttons for an order %o to a pickup point and the user %o: %s', (order, staff, buttons) => {
  expect(shown(groupButtons, order, staff)).toBe(buttons)
})
