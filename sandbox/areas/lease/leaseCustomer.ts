/*
 * Puts two kinds of entries on the customer's phone: lease orders with the steps their status
 * allows, and goods that can be rented. `steps` maps a status to its possible changes, and `take`
 * writes the chosen change to `leaseOrders`, so the new status decides what can be done next. An
 * order that ends up in `returning` also puts a notice into `messages`. Renting goods adds a row
 * to the same order table.
 */
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { newId, timeText, roundMoney } from '../../frame/values.ts'
import { ownerFor } from '../shared/customerPhone.ts'
import type { LeaseGoods } from './leaseGoods.samples.ts'
import { type LeaseOrder, depositOf, orderOf, packagesOf, stages } from './leaseOrder.ts'
import { returnNotice } from './returnNotice.ts'

interface Step {
  text: string
  /** What changes of the order. */
  change: (order: LeaseOrder, entered: Record<string, string>) => Partial<LeaseOrder>
}

/**
 * Shared by `leased` and `renewed`. `questionOn` compares against this very object to decide
 * whether to ask for a return reason, so separate copies per status would lose that input.
 */
const inUse: Record<string, Step> = {
  renew: {
    text: '续租',
    /** He pays for as long as the first time. */
    change({ renew_count, use, hours, goods, rent, order_amount }) {
      // `goods.quantity` grows with each renewal, so it is divided by the number of terms so far.
      // Starting with 3, the first renewal computes 3 / 1 and stores 6, and the second computes 6
      // / 2, which is 3 again.
      const quantity = goods.quantity / (renew_count + 1)
      const fee = roundMoney(Number(goods.period_fee) * quantity)
      return {
        status: stages.renewed,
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
      const asked = { id: newId(), reason, status: 0, cash_real: '', deposit_real: '', memo: '' }
      return { status: stages.returning, returns: [...returns, asked] }
    },
  },
}

/** What a customer can do, by the order's status. */
const steps: Record<number, Record<string, Step>> = {
  [stages.unpaid]: {
    pay: { text: '支付租金和押金', change: () => ({ status: stages.paid, payTime: timeText() }) },
    refuse: { text: '取消租赁', change: () => ({ status: stages.cancelled }) },
  },
  [stages.shipped]: {
    receive: {
      text: '已收到租赁商品',
      change({ hours, use }) {
        // The lease runs from the moment of receipt, not from payment. With 168 hours it ends
        // exactly one week after the customer confirms.
        const [start_time, end_time] = [timeText(), timeText(Date.now() + hours * 3_600_000)]
        return { status: stages.leased, use: { ...use, start_time, end_time } }
      },
    },
  },
  [stages.leased]: inUse,
  [stages.renewed]: inUse,
  [stages.returning]: {},
}

function noteOn(order: LeaseOrder) {
  // Only the latest request counts, so a new pending request hides an earlier refusal. The empty
  // object covers orders that were never asked back.
  const { status, memo = '' } = order.returns.at(-1) ?? {}
  const note = `租赁订单 ${order.id}${status === -1 ? `，退租被拒绝：${memo}` : ''}`
  return order.status === stages.returning ? `${note}，等待商家审核` : note
}

/**
 * The position is the stored value of `is_worker`, so the order of these two texts matters.
 */
const operators = ['不带操作师傅', '带操作师傅']

/** On his phone a customer orders something to let, and takes the order on whenever it is his turn. */
export const leaseCustomer: Part = (_, store) => {
  const { customerPhone, leaseGoods, leaseOrders, messages } = store
  function take(id: string, { change }: Step, entered: Record<string, string>) {
    // `id` comes last so that no step can redirect the change to another order.
    const order = leaseOrders.change({ ...change(leaseOrders.get(id), entered), id })
    if (order.status === stages.returning) messages.add(returnNotice(order))
  }
  const questionOn = (order: LeaseOrder) => ({
    id: order.id,
    about: () => ({ title: `${order.goods.goods_name} ￥${order.order_amount}`, note: noteOn(order) }),
    entries: steps[order.status] === inUse ? { reason: '退租原因' } : undefined,
    answers: Object.fromEntries(
      Object.entries(steps[order.status]!).map(([name, step]) => [
        name,
        { text: step.text, act: (entered: Record<string, string>) => take(order.id, step, entered) },
      ]),
    ),
  })
  // An empty set of steps is still truthy, so an order in `returning` stays visible with its note
  // but without answers. A status that has no entry in `steps` hides the order.
  customerPhone.offer(() => leaseOrders.rows.filter(({ status }) => steps[status]).map(questionOn))

  function offerOf(goods: LeaseGoods) {
    const packages = packagesOf(goods)
    const names = packages.map(({ sku, period_fee }) => `${sku} ${period_fee || 0}元`)
    function order({ offer = '', quantity = '', operator = '' }: Record<string, string>) {
      // The label includes the price, so a choice that matches no current label gives index -1,
      // and `packages[-1]` is undefined, which leads to the refusal.
      const chosen = packages[names.indexOf(offer)] ?? refuse('套餐或价格已变，请重新选择')
      leaseOrders.add(
        orderOf(goods, chosen, ownerFor(goods.shop_id, store), {
          quantity: Math.max(Math.floor(Number(quantity)) || 1, 1),
          is_worker: Math.max(operators.indexOf(operator), 0),
        }),
      )
    }
    return {
      id: `rent-${goods.id}`,
      about: () => ({ title: `租赁 ${goods.goods_name}`, note: `押金${depositOf(goods)}元` }),
      entries: { offer: names, quantity: '租几期，不填为1', operator: operators },
      answers: { order: { text: '下单租赁', act: order } },
    }
  }
  customerPhone.offer(() =>
    leaseGoods.rows.filter((goods) => goods.if_show && packagesOf(goods).length).map(offerOf),
  )
}
