/*
 * Creates one sample order for each entry of `sampleStatuses`, so that every stage of a lease can
 * be seen. `createLeaseOrder` calculates names and prices as for a real order, and the fields that
 * depend on progress are then overwritten to fit the status. The goods and customers tables must
 * be filled first, because at least one goods row is needed.
 */
import { timeDaysAgo, sampleIdGenerator, pickCyclic, timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { type LeaseOrder, createLeaseOrder, offeredPackages, leaseStatuses } from './leaseOrder.ts'

/** Statuses of the sample orders, newest order first. */
const sampleStatuses = [
  ...[
    leaseStatuses.paid,
    leaseStatuses.unpaid,
    leaseStatuses.returning,
    leaseStatuses.paid,
    leaseStatuses.leased,
    leaseStatuses.shipped,
  ],
  ...[
    leaseStatuses.renewed,
    leaseStatuses.paid,
    leaseStatuses.onWayBack,
    leaseStatuses.returned,
    leaseStatuses.depositBack,
  ],
  ...[
    leaseStatuses.completed,
    leaseStatuses.cancelled,
    leaseStatuses.returning,
    leaseStatuses.completed,
    leaseStatuses.leased,
  ],
]

export function sampleLeaseOrders({ customers, leaseGoods }: Store): LeaseOrder[] {
  const id = sampleIdGenerator('rentorder')
  const returnId = sampleIdGenerator('rentrefund')
  const { shop_id } = leaseGoods.rows[0]!
  // The shop of the first goods stands for all of them, since the sample goods share one shop.
  const buyers = customers.rows.filter(({ shopId, phone }) => shopId === shop_id && phone)

  return sampleStatuses.map((status, n) => {
    const goods = pickCyclic(leaseGoods.rows, n)
    // The renewed order (n = 6) has a quantity of 1 * 3, so its rent covers the first term and two
    // renewals. `hours` is divided by 3 below, because it has to remain the length of a single
    // term.
    const renew_count = status === leaseStatuses.renewed ? 2 : 0
    const order = createLeaseOrder(
      goods,
      pickCyclic(offeredPackages(goods), n + 2),
      pickCyclic(buyers, 2 * n),
      {
        quantity: (1 + (n % 3)) * (1 + renew_count),
        is_worker: n % 2,
      },
    )
    const { unpaid, paid, shipped, cancelled, returning } = leaseStatuses
    const isPaid = ![unpaid, cancelled].includes(status)
    // A shipped order already has a device number but no lease times, as these start on receipt.
    const isUsed = isPaid && ![paid, shipped].includes(status)
    // The end date moves closer for older orders: 22 days ahead for n = 4, and the present moment
    // for n = 15.
    return {
      ...order,
      id: id(),
      createTime: timeDaysAgo(2 * n, 0.3),
      status,
      payTime: isPaid ? timeDaysAgo(2 * n, 0.4) : '',
      renew_count,
      hours: order.hours / (1 + renew_count),
      use: {
        device_sn: isUsed || status === shipped ? `LC-${2600 + n}` : '',
        start_time: isUsed ? timeDaysAgo(2 * n - 1, 0.2) : '',
        end_time: isUsed ? timeText(Date.now() + (30 - 2 * n) * 86_400_000) : '',
      },
      returns:
        status === returning
          ? [
              {
                ...{ id: returnId(), reason: '活动提前结束', status: 0 },
                ...{ cash_real: '', deposit_real: '', memo: '' },
              },
            ]
          : [],
    }
  })
}
