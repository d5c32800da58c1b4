import type { Query } from '../../framework/createTable.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Customer } from './customers.samples.ts'

/** Whether a figure or a time lies between two, of which either may be missing. */
const isWithin = <Value extends number | string>(value: Value, from = '', to = '') => {
  const asValue = (text: string) => (typeof value === 'number' ? Number(text) : text)
  return (!from || value >= asValue(from)) && (!to || value <= asValue(to))
}

interface Figures {
  totalPayAmount: number
  orderCount: number
  cardAmount: number
}

/** What the searchable list can be narrowed by, beside what stands in the customers' records as it is asked for. */
export function createCustomerFilter({
  orders,
  userCards,
  users,
}: Store): (query: Query) => (customer: Customer & Figures) => boolean {
  /** Most customers are bound to the account that leads their shop, the others to the one that came last. */
  function findAccountOfCustomer({ shopId, userCode }: Customer) {
    const staff = users.rows.filter((user) => user.type !== '1' && user.shopIds.includes(shopId))
    const leader = staff.find(({ type }) => type === '2') ?? staff[0]
    return Number(userCode) % 5 === 4 ? staff.at(-1)?.id : leader?.id
  }

  /** Days up to now or to come ask for those who celebrate on them, others for those who were born in them. */
  function hasBirthdayWithin(birthday: string, from = '', to = '') {
    const [first, last] = [from.slice(0, 10), to.slice(0, 10)]
    if (!first || last < timeText().slice(0, 10)) return isWithin(birthday, first, last)
    return [first, last].some((day) => isWithin(day.slice(0, 4) + birthday.slice(4), first, last))
  }

  return (query: Query) => (customer: Customer & Figures) => {
    const paid = orders.rows.filter((order) => order.userId === customer.id && order.isPay === '1')
    const held = userCards.rows.filter((card) => card.userId === customer.id && card.status !== -1)
    /** Whoever has sold him something knows him, too. */
    const isKnownTo = (staff: string | undefined) =>
      findAccountOfCustomer(customer) === staff || paid.some(({ billedBy }) => billedBy && billedBy === staff)
    const { startOrderTime, endOrderTime, cardValidateStartTime, cardValidateEndTime } = query
    return (
      `${customer.nickName} ${customer.phone}`.includes(query.searchKey ?? '') &&
      (query.queryShopMemberBindUser !== '1' || isKnownTo(query.shopUserId)) &&
      hasBirthdayWithin(customer.birthday, query.startBirthDay, query.endBirthday) &&
      (!startOrderTime ||
        paid.some(({ createTime }) => isWithin(createTime, startOrderTime, endOrderTime))) &&
      isWithin(customer.totalPayAmount, query.startFee, query.endFee) &&
      isWithin(customer.orderCount, query.startOrderTimes, query.endOrderTimes) &&
      isWithin(customer.balance, query.yueStartFee, query.yueEndFee) &&
      isWithin(customer.cardAmount, query.cardStartFee, query.cardEndFee) &&
      (!cardValidateStartTime ||
        held.some(({ endTime }) => endTime && isWithin(endTime, cardValidateStartTime, cardValidateEndTime)))
    )
  }
}
