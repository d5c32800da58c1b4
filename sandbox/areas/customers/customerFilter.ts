import type { Query } from '../../framework/createTable.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Customer } from './customers.samples.ts'

/** Whether a number or a time lies in a range. Either end of the range can be missing. */
const isWithin = <Value extends number | string>(value: Value, from = '', to = '') => {
  const asValue = (text: string) => (typeof value === 'number' ? Number(text) : text)
  return (!from || value >= asValue(from)) && (!to || value <= asValue(to))
}

interface Figures {
  totalPayAmount: number
  orderCount: number
  cardAmount: number
}

/** Creates the filter for the customer search, e.g. by purchases, cards or birthdays. */
export function createCustomerFilter({
  orders,
  userCards,
  users,
}: Store): (query: Query) => (customer: Customer & Figures) => boolean {
  /**
   * Returns the id of the staff account to which a sample customer is assigned. Usually, it is the shop owner's account. Every
   * fifth customer is assigned to the shop's newest staff account.
   */
  function findAccountOfCustomer({ shopId, userCode }: Customer) {
    const staff = users.rows.filter((user) => user.type !== '1' && user.shopIds.includes(shopId))
    const leader = staff.find(({ type }) => type === '2') ?? staff[0]
    return Number(userCode) % 5 === 4 ? staff.at(-1)?.id : leader?.id
  }

  /**
   * Whether a birthday lies in the range. If the range ends today or later, the year of birth is ignored, because shops search
   * for upcoming birthdays.
   */
  function hasBirthdayWithin(birthday: string, from = '', to = '') {
    const [first, last] = [from.slice(0, 10), to.slice(0, 10)]
    if (!first || last < timeText().slice(0, 10)) return isWithin(birthday, first, last)
    return [first, last].some((day) => isWithin(day.slice(0, 4) + birthday.slice(4), first, last))
  }

  return (query: Query) => (customer: Customer & Figures) => {
    const paid = orders.rows.filter((order) => order.userId === customer.id && order.isPay === '1')
    const held = userCards.rows.filter((card) => card.userId === customer.id && card.status !== -1)
    /** Whether the customer is assigned to this member of staff, or has bought something from this person. */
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
