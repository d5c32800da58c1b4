import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { groupRows, today, sumAmounts } from '../../framework/statistics.ts'
import { sampleIdGenerator } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isCompletedOrder } from '../finance/earnings.ts'
import { canManageShop } from '../shop/canManageShop.ts'
import { type Order, isPaidDirectlyToShop } from './order.ts'

const CONFIRMABLE = '2'
const CONFIRMED = '3'
const PAID = '4'

/**
 * Next status of a settlement statement after the platform has approved or refused it. The platform checks each statement twice,
 * then the shop confirms it, and finally the platform pays.
 */
const decisions: Record<string, { kind: string; admitted: string; refused: string }> = {
  '0': { kind: '账单审核', admitted: '1', refused: '0' },
  '1': { kind: '账单复核', admitted: CONFIRMABLE, refused: '0' },
  [CONFIRMED]: { kind: '账单发放', admitted: PAID, refused: CONFIRMABLE },
}

/** Maps the status of a settlement statement to the settlement status of its orders (2: payment in progress, 3: paid). */
const settlements: Record<string, string> = { [CONFIRMED]: '2', [PAID]: '3' }

/** Statuses of each shop's sample settlement statements, latest first. All older statements are paid. */
const states = ['0', '1', CONFIRMABLE, CONFIRMABLE, CONFIRMED]

/** Returns the content of a settlement statement: its orders and their total amount. */
function statementContent(finished: Order[]) {
  const orders = finished.map(({ listOrderItem, ...order }) => ({
    ...order,
    refundAmount: order.refundAmount || null,
    goods: listOrderItem.map(({ spuName }) => ({ goodsName: spuName })),
  }))
  return { orders, totalAmount: sumAmounts(orders, (order) => order.settlementAmount) }
}

/**
 * Builds a settlement statement for completed orders. The latest order must come first, because its date becomes the date of the
 * statement.
 */
function newStatement(finished: Order[], applyStatus: string) {
  const { shopId, createTime } = finished[0]!
  return {
    shopId,
    name: `${createTime.slice(0, 10)} 结算单`,
    applyStatus,
    orderNum: finished.length,
    createTime,
    ...statementContent(finished),
    /** Whether the shop has confirmed the statement. Undefined until the shop has replied. */
    isConfirm: undefined as boolean | undefined,
    invoice: undefined as Invoice | undefined,
  }
}

/** Builds the sample settlement statements. Each contains up to eight completed orders of a shop. */
function sampleStatements(store: Store) {
  const id = sampleIdGenerator('orderstatement')
  const finished = store.orders.rows.filter(isCompletedOrder)
  return groupRows(finished, ({ shopId }) => shopId).flatMap(([, ofShop]) => {
    const sorted = [...ofShop].sort((a, b) => (a.createTime < b.createTime ? 1 : -1))
    return Array.from({ length: Math.ceil(sorted.length / 8) }, (_, week) => ({
      id: id(),
      ...newStatement(sorted.slice(8 * week, 8 * week + 8), states[week] ?? PAID),
    }))
  })
}

type Invoice = { response?: { link?: string } }[]

export const statementEndpoints: EndpointGroup = (api, store) => {
  const { office, shops } = store
  const statements = createTable(sampleStatements(store))

  /** Recalculates all unpaid settlement statements, because some of their orders may have been refunded since. */
  function refresh() {
    for (const one of statements.rows)
      if (one.applyStatus !== PAID)
        Object.assign(one, statementContent(one.orders.map(({ id }) => store.orders.get(id))))
  }

  function fileForDecision({ id, shopId, name, applyStatus, orders }: (typeof statements.rows)[number]) {
    const settlementStatus = settlements[applyStatus] ?? '1'
    for (const order of orders) Object.assign(store.orders.get(order.id), { settlementStatus })
    const decision = decisions[applyStatus]
    if (!decision) return
    const { name: shop, phone } = shops.get(shopId)
    const lead = (to: string) => () => {
      refresh()
      fileForDecision(statements.changeIf(id, { applyStatus }, { applyStatus: to }))
    }
    const { kind, admitted, refused } = decision
    office.file({ id, kind, name: `${shop} ${name}`, phone, admit: lead(admitted), refuse: lead(refused) })
  }
  statements.rows.forEach(fileForDecision)

  /**
   * Adds a settlement statement for the shop's completed orders from before today that aren't in a statement yet. Leaves out
   * orders that were paid directly to the shop.
   */
  function addNewStatement(shopId: string) {
    const known = new Set(statements.rows.flatMap(({ orders }) => orders.map(({ id }) => id)))
    const finished = filterAndSort(store.orders.rows, { shopId, descs: 'create_time' }).filter(
      (order) =>
        isCompletedOrder(order) &&
        !isPaidDirectlyToShop(order) &&
        order.createTime < today() &&
        !known.has(order.id),
    )
    if (finished.length) fileForDecision(statements.add(newStatement(finished, '0')))
  }

  function findStatement(shopId: string, id: unknown) {
    refresh()
    return statements.rows.find((one) => one.id === id && one.shopId === shopId) ?? refuse('账单不存在')
  }

  const statementPage =
    ({ isOver }: { isOver: boolean }) =>
    (call: { shopId: string; query: Record<string, string> }) => {
      refresh()
      const found = statements.rows
        .filter(({ shopId, applyStatus }) => shopId === call.shopId && (applyStatus === PAID) === isOver)
        .map((statement) => ({ ...statement, orders: undefined }))
      return paginate(found, { ...call.query, descs: 'create_time' })
    }
  api.get('/mall/orderStatement/list/page', (call) => {
    addNewStatement(call.shopId)
    return statementPage({ isOver: false })(call)
  })
  api.get('/mall/orderStatement/finishList/page', statementPage({ isOver: true }))
  api.post('/mall/orderStatement/detail/:id', ({ shopId, params }) => {
    const { totalAmount: totalOrderAmount, orderNum, orders } = findStatement(shopId, params.id)
    return { totalOrderAmount, orderNum, orders }
  })
  api.post<{ orderStatementId: string; isConfirm: boolean; invoice: Invoice }>(
    '/mall/orderStatement/confirm',
    ({ user, shopId, body: { orderStatementId, isConfirm, invoice } }) => {
      const { id } = findStatement(shopId, orderStatementId)
      if (!canManageShop(user, { id: shopId })) refuse('没有确认账单的权限')
      if (typeof isConfirm !== 'boolean') refuse('请选择是否确认')
      if (!Array.isArray(invoice) || !invoice[0]?.response?.link) refuse('请上传凭证发票')
      const applyStatus = isConfirm ? CONFIRMED : CONFIRMABLE
      const answered = statements.changeIf(
        id,
        { applyStatus: CONFIRMABLE },
        { applyStatus, isConfirm, invoice },
        '该账单不在待对账状态',
      )
      fileForDecision(answered)
    },
  )
}
