import { is } from '@/common/codes'
import { isFresh, isNew } from './orderInfo'
import type { OrderInfo } from './orderInfo'

/** Who works on the orders, as far as it decides what he can do with them. */
export interface Staff {
  /** Shops of the first two accept each order before anything else happens to it. */
  tenant: 'catering' | 'acceptFirst' | 'other'
  isShopkeeper: boolean
  /** Whether he may change orders. Those of goods ask for no right. */
  mayEdit: boolean
}

type Rule = (order: OrderInfo, staff: Staff) => boolean

export type Button =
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

/** The strips below an order, and when each of their buttons shows. */
export type Buttons = readonly Partial<Record<Button, Rule>>[]

const isToPickUp: Rule = ({ status, deliveryWay }) => is(status, 1) && is(deliveryWay, 2)
const isToPack: Rule = ({ status }) => is(status, 13)
const isToShip: Rule = ({ status, deliveryWay, noGoodsType }) =>
  is(status, 1) && is(deliveryWay, 1) && !is(noGoodsType, 1)
const isToCook: Rule = ({ status, deliveryStatus }) => is(status, 2) && is(deliveryStatus, 1)
const isUnderWay: Rule = ({ status }) => is(status, 1, 2)
const hasChat: Rule = ({ status }, { isShopkeeper }) => isShopkeeper && !is(status, 0, 1)
const hasRider: Rule = ({ status }) => !is(status, 0, 1, 50)
const always: Rule = () => true

const ifAccepting =
  (rule: Rule): Rule =>
  (order, staff) =>
    staff.tenant !== 'other' && rule(order, staff)
const ifCatering =
  (rule: Rule): Rule =>
  (order, staff) =>
    staff.tenant === 'catering' && rule(order, staff)
const ifAllowed =
  (rule: Rule): Rule =>
  (order, staff) =>
    staff.mayEdit && rule(order, staff)

export const goodsButtons: Buttons = [
  {
    accept: ifAccepting(isNew),
    mealReady: ifAccepting(isToCook),
    decline: ifAccepting(isNew),
    cancel: ifAccepting(isUnderWay),
  },
  {
    cancel: isFresh,
    handOver: isToPickUp,
    ship: isToShip,
    chat: ifCatering(hasChat),
    callCustomer: ifCatering(always),
    callRider: ifCatering(hasRider),
    notify: isToPack,
    track: ({ status }, { tenant }) => is(status, 2) && tenant !== 'catering',
    orderFromPlatform: ({ status, noGoodsType }) => is(noGoodsType, 1) && is(status, 1),
    platformOrders: ({ status, noGoodsType }) => is(noGoodsType, 1) && is(status, 2),
    detail: always,
  },
]

/** Each of them is accepted first, whatever the tenant does with its other orders. */
export const groupMealButtons: Buttons = [
  { accept: isNew, mealReady: isToCook, decline: isNew, cancel: isUnderWay },
  {
    cancel: isFresh,
    handOver: isToPickUp,
    ship: isToShip,
    chat: hasChat,
    callCustomer: always,
    callRider: hasRider,
    notify: isToPack,
    detail: always,
  },
]

const answers: Buttons[number] = {
  accept: isNew,
  decline: isNew,
  mealReady: ({ isPay, storeMeal, status, deliveryStatus }) =>
    is(isPay, 1) &&
    is(storeMeal, 0) &&
    ((is(status, 1) && is(deliveryStatus, 1)) || (is(status, 2) && is(deliveryStatus, 20, 21))),
}
const changes = { cancel: ifAllowed(isFresh), handOver: ifAllowed(isToPickUp) }

/** Of services, cards and consultations. */
export const serviceButtons: Buttons = [answers, { ...changes, prepare: ifAllowed(isToPack), detail: always }]

/** Questions need no goods to be packed. */
export const consultedButtons: Buttons = [answers, { ...changes, detail: always }]

/** Of orders that go to a pick-up point. */
export const groupButtons: Buttons = [
  {
    cancel: isFresh,
    handOver: isToPickUp,
    pack: isToPack,
    sendToPoint: ({ status, deliveryWay }, { tenant }) =>
      is(status, 1) && is(deliveryWay, 4) && tenant !== 'acceptFirst',
    writeOff: ({ status }) => is(status, 2),
    detail: always,
  },
]

/** Whether it takes an order away from its customer. */
export const isTaking = (button: string) => button === 'decline' || button === 'cancel'

/** What can be done with an order, strip by strip; what takes it away comes last. As many as a strip has room for share one. */
export function stripsOf(rules: Buttons, order: OrderInfo, staff: Staff): Button[][] {
  const strips = rules
    .map((strip) => (Object.keys(strip) as Button[]).filter((button) => strip[button]!(order, staff)))
    .filter((strip) => strip.length)
  const shown = strips.flat().length > 5 ? strips : [strips.flat()]
  return shown.map((strip) => [...strip.filter((button) => !isTaking(button)), ...strip.filter(isTaking)])
}

const steps: readonly Button[] = [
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

/** The one that the order waits for, if any. */
export const nextStep = (buttons: readonly Button[]): Button | undefined =>
  buttons.find((button) => steps.includes(button))
