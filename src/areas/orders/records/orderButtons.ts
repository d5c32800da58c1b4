import { is } from '@/common/codes'
import { isAwaitingPayment, isAwaitingAcceptance } from './orderInfo'
import type { OrderInfo } from './orderInfo'

/** Properties of the user that decide which buttons an order has. */
export interface Staff {
  /** Type of the tenant. "catering", "acceptFirst": the shop has to accept each order before processing it. */
  tenant: 'catering' | 'acceptFirst' | 'other'
  isShopkeeper: boolean
  /** Whether the user is allowed to change orders. Not checked in the lists of goods orders and group meals. */
  mayEdit: boolean
}

type ButtonRule = (order: OrderInfo, staff: Staff) => boolean

export type OrderButton =
  | 'cancel'
  | 'accept'
  | 'decline'
  | 'mealReady'
  | 'handOver'
  | 'ship'
  | 'chat'
  | 'callCustomer'
  | 'callRider'
  | 'notify'
  | 'prepare'
  | 'pack'
  | 'sendToPoint'
  | 'writeOff'
  | 'track'
  | 'orderFromPlatform'
  | 'platformOrders'
  | 'detail'

/** Rows of buttons for an order. Each button has a function that decides whether the button is shown. */
export type OrderButtonRules = readonly Partial<Record<OrderButton, ButtonRule>>[]

const needsPickUp: ButtonRule = ({ status, deliveryWay }) => is(status, 1) && is(deliveryWay, 2)
const needsPacking: ButtonRule = ({ status }) => is(status, 13)
const needsShipping: ButtonRule = ({ status, deliveryWay, noGoodsType }) =>
  is(status, 1) && is(deliveryWay, 1) && !is(noGoodsType, 1)
const needsCooking: ButtonRule = ({ status, deliveryStatus }) => is(status, 2) && is(deliveryStatus, 1)
const isInProgress: ButtonRule = ({ status }) => is(status, 1, 2)
const hasChat: ButtonRule = ({ status }, { isShopkeeper }) => isShopkeeper && !is(status, 0, 1)
const hasRider: ButtonRule = ({ status }) => !is(status, 0, 1, 50)
const always: ButtonRule = () => true

const ifShopAcceptsOrders =
  (rule: ButtonRule): ButtonRule =>
  (order, staff) =>
    staff.tenant !== 'other' && rule(order, staff)
const ifCatering =
  (rule: ButtonRule): ButtonRule =>
  (order, staff) =>
    staff.tenant === 'catering' && rule(order, staff)
const ifMayEdit =
  (rule: ButtonRule): ButtonRule =>
  (order, staff) =>
    staff.mayEdit && rule(order, staff)

export const goodsButtons: OrderButtonRules = [
  {
    accept: ifShopAcceptsOrders(isAwaitingAcceptance),
    mealReady: ifShopAcceptsOrders(needsCooking),
    decline: ifShopAcceptsOrders(isAwaitingAcceptance),
    cancel: ifShopAcceptsOrders(isInProgress),
  },
  {
    cancel: isAwaitingPayment,
    handOver: needsPickUp,
    ship: needsShipping,
    chat: ifCatering(hasChat),
    callCustomer: ifCatering(always),
    callRider: ifCatering(hasRider),
    notify: needsPacking,
    track: ({ status }, { tenant }) => is(status, 2) && tenant !== 'catering',
    orderFromPlatform: ({ status, noGoodsType }) => is(noGoodsType, 1) && is(status, 1),
    platformOrders: ({ status, noGoodsType }) => is(noGoodsType, 1) && is(status, 2),
    detail: always,
  },
]

/** Buttons for group meals. These orders always have to be accepted first, whatever the tenant's type. */
export const groupMealButtons: OrderButtonRules = [
  {
    accept: isAwaitingAcceptance,
    mealReady: needsCooking,
    decline: isAwaitingAcceptance,
    cancel: isInProgress,
  },
  {
    cancel: isAwaitingPayment,
    handOver: needsPickUp,
    ship: needsShipping,
    chat: hasChat,
    callCustomer: always,
    callRider: hasRider,
    notify: needsPacking,
    detail: always,
  },
]

const acceptButtons: OrderButtonRules[number] = {
  accept: isAwaitingAcceptance,
  decline: isAwaitingAcceptance,
  mealReady: ({ isPay, storeMeal, status, deliveryStatus }) =>
    is(isPay, 1) &&
    is(storeMeal, 0) &&
    ((is(status, 1) && is(deliveryStatus, 1)) || (is(status, 2) && is(deliveryStatus, 20, 21))),
}
const changeButtons = { cancel: ifMayEdit(isAwaitingPayment), handOver: ifMayEdit(needsPickUp) }

/** Buttons for orders of services, cards and consultations. */
export const serviceButtons: OrderButtonRules = [
  acceptButtons,
  { ...changeButtons, prepare: ifMayEdit(needsPacking), detail: always },
]

/** Buttons for consultations. The `prepare` button is missing because there are no goods to pack. */
export const consultationButtons: OrderButtonRules = [acceptButtons, { ...changeButtons, detail: always }]

/** Buttons for orders to a pickup point. */
export const groupButtons: OrderButtonRules = [
  {
    cancel: isAwaitingPayment,
    handOver: needsPickUp,
    pack: needsPacking,
    sendToPoint: ({ status, deliveryWay }, { tenant }) =>
      is(status, 1) && is(deliveryWay, 4) && tenant !== 'acceptFirst',
    writeOff: ({ status }) => is(status, 2),
    detail: always,
  },
]

export const isDeclineOrCancel = (button: string) => button === 'decline' || button === 'cancel'

/** Returns the visible buttons of an order in rows, with decline and cancel last. Up to five buttons share a single row. */
export function orderButtonRows(rules: OrderButtonRules, order: OrderInfo, staff: Staff): OrderButton[][] {
  const strips = rules
    .map((strip) => (Object.keys(strip) as OrderButton[]).filter((button) => strip[button]!(order, staff)))
    .filter((strip) => strip.length)
  const shown = strips.flat().length > 5 ? strips : [strips.flat()]
  return shown.map((strip) => [
    ...strip.filter((button) => !isDeclineOrCancel(button)),
    ...strip.filter(isDeclineOrCancel),
  ])
}

const processingButtons: readonly OrderButton[] = [
  'accept',
  'mealReady',
  'handOver',
  'ship',
  'sendToPoint',
  'notify',
  'prepare',
  'pack',
  'orderFromPlatform',
]

/** Returns the button for the next step of the order, or undefined if there isn't one. */
export const findNextStepButton = (buttons: readonly OrderButton[]): OrderButton | undefined =>
  buttons.find((button) => processingButtons.includes(button))
