/*
 * Simulates the customer's side of a lease on a phone page, while shops act through their own
 * endpoints on the same orders. Two providers are registered: one turns orders into questions
 * whose answers are the actions for their status, the other turns goods on sale into order forms.
 * An action only returns changed values; `performAction` stores them and informs the shop of a
 * return request. After payment and after a return request the customer has no action until the
 * shop responds.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId, timeText, roundMoney } from '../../framework/values.ts'
import { pickSampleCustomerOfShop } from '../shared/customerPhone.ts'
import type { LeaseGoods } from './leaseGoods.samples.ts'
import {
  type LeaseOrder,
  requiredDeposit,
  createLeaseOrder,
  offeredPackages,
  leaseStatuses,
} from './leaseOrder.ts'
import { newLeaseReturnNotice } from './newLeaseReturnNotice.ts'

interface CustomerAction {
  text: string
  /** Returns the order's new values after the action. `entered` contains the customer's input. */
  change: (order: LeaseOrder, entered: Record<string, string>) => Partial<LeaseOrder>
}

/**
 * One object serves both statuses, and `toPhoneQuestion` recognises it by identity to show the
 * field for the return reason.
 */
const actionsWhileLeased: Record<string, CustomerAction> = {
  renew: {
    text: '续租',
    /** Extends the lease by its original length, for the original price. */
    change({ renew_count, use, hours, goods, rent, order_amount }) {
      // Finds the quantity of one term. With a package fee of 420 and a quantity of 2, the rent is
      // 840; a renewal adds another 840 and raises the quantity to 4. The next renewal divides 4
      // by 2 terms and again charges 840.
      const quantity = goods.quantity / (renew_count + 1)
      const fee = roundMoney(Number(goods.period_fee) * quantity)
      // The new end is counted from the old end, not from today, so renewing early loses no time.
      // `hours` isn't changed because it is the length of one term, and the deposit isn't charged
      // again.
      return {
        status: leaseStatuses.renewed,
        renew_count: renew_count + 1,
        use: { ...use, end_time: timeText(Date.parse(use.end_time) + hours * 3_600_000) },
        goods: {
          ...goods,
          quantity: goods.quantity + quantity,
          price_total: roundMoney(goods.price_total + fee),
        },
        rent: roundMoney(rent + fee),
        order_amount: roundMoney(order_amount + fee),
      }
    },
  },
  giveBack: {
    text: '申请退租',
    change({ returns }, { reason = '' }) {
      // Status 0 means pending. The amounts and the memo stay empty until the shop decides.
      const asked = { id: newId(), reason, status: 0, cash_real: '', deposit_real: '', memo: '' }
      // Appended at the end, because the shop's decision, the notice and the note on the phone all
      // read the last request.
      return { status: leaseStatuses.returning, returns: [...returns, asked] }
    },
  },
}

/** Actions that the customer can choose, by order status. */
const actionsByStatus: Record<number, Record<string, CustomerAction>> = {
  [leaseStatuses.unpaid]: {
    pay: { text: '支付租金和押金', change: () => ({ status: leaseStatuses.paid, payTime: timeText() }) },
    refuse: { text: '取消租赁', change: () => ({ status: leaseStatuses.cancelled }) },
  },
  [leaseStatuses.shipped]: {
    receive: {
      text: '已收到租赁商品',
      change({ hours, use }) {
        // Sets both times on receipt, so the days of shipping don't shorten the lease.
        const [start_time, end_time] = [timeText(), timeText(Date.now() + hours * 3_600_000)]
        return { status: leaseStatuses.leased, use: { ...use, start_time, end_time } }
      },
    },
  },
  [leaseStatuses.leased]: actionsWhileLeased,
  [leaseStatuses.renewed]: actionsWhileLeased,
  [leaseStatuses.returning]: {},
}

function returnStatusNote(order: LeaseOrder) {
  // Orders without a request have no last element, hence the empty object. A refusal stays in the
  // note until the customer asks again.
  const { status, memo = '' } = order.returns.at(-1) ?? {}
  const note = `租赁订单 ${order.id}${status === -1 ? `，退租被拒绝：${memo}` : ''}`
  return order.status === leaseStatuses.returning ? `${note}，等待商家审核` : note
}

const operators = ['不带操作师傅', '带操作师傅']

/** Adds lease actions to the page that simulates a customer's phone: order, pay, cancel, confirm receipt, renew and return. */
export const offerLeaseActionsOnCustomerPhone: EndpointGroup = (_, store) => {
  const { customerPhone, leaseGoods, leaseOrders, messages } = store
  function performAction(id: string, { change }: CustomerAction, entered: Record<string, string>) {
    // The action sees the row as it is now, not as it was when the page was built. The notice
    // needs the stored order, whose last return is the new request.
    const order = leaseOrders.change({ ...change(leaseOrders.get(id), entered), id })
    if (order.status === leaseStatuses.returning) messages.add(newLeaseReturnNotice(order))
  }
  const toPhoneQuestion = (order: LeaseOrder) => ({
    id: order.id,
    about: () => ({
      title: `${order.goods.goods_name} ￥${order.order_amount}`,
      note: returnStatusNote(order),
    }),
    entries: actionsByStatus[order.status] === actionsWhileLeased ? { reason: '退租原因' } : undefined,
    answers: Object.fromEntries(
      Object.entries(actionsByStatus[order.status]!).map(([name, step]) => [
        name,
        { text: step.text, act: (entered: Record<string, string>) => performAction(order.id, step, entered) },
      ]),
    ),
  })
  // Paid orders are left out because that status has no entry. Orders in `returning` have an empty
  // one, so they appear with a note but without buttons.
  customerPhone.offer(() =>
    leaseOrders.rows.filter(({ status }) => actionsByStatus[status]).map(toPhoneQuestion),
  )

  function toPhoneOffer(goods: LeaseGoods) {
    const packages = offeredPackages(goods)
    // The label doubles as the key by which `order` finds the package, and it shows 0 for a
    // package without a price.
    const names = packages.map(({ sku, period_fee }) => `${sku} ${period_fee || 0}元`)
    function order({ offer = '', quantity = '', operator = '' }: Record<string, string>) {
      // Without a match `indexOf` gives -1 and the lookup is undefined, so nothing is ordered for
      // a package or price that isn't on offer.
      const chosen = packages[names.indexOf(offer)] ?? refuse('套餐或价格已变，请重新选择')
      // Quantities are made whole and at least 1: "2.7" becomes 2, while "", "abc" and "-3" become
      // 1. An unknown operator choice counts as 0, without an operator.
      leaseOrders.add(
        createLeaseOrder(goods, chosen, pickSampleCustomerOfShop(goods.shop_id, store), {
          quantity: Math.max(Math.floor(Number(quantity)) || 1, 1),
          is_worker: Math.max(operators.indexOf(operator), 0),
        }),
      )
    }
    return {
      id: `rent-${goods.id}`,
      about: () => ({ title: `租赁 ${goods.goods_name}`, note: `押金${requiredDeposit(goods)}元` }),
      entries: { offer: names, quantity: '租几期，不填为1', operator: operators },
      answers: { order: { text: '下单租赁', act: order } },
    }
  }
  // Goods need at least one package that can be ordered, as the form would otherwise have nothing
  // to choose.
  customerPhone.offer(() =>
    leaseGoods.rows.filter((goods) => goods.if_show && offeredPackages(goods).length).map(toPhoneOffer),
  )
}
