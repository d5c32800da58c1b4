import { daysAgo, idGenerator, pick, timeText } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { type LeaseOrder, orderOf, packagesOf, stages } from './leaseOrder.ts'

/** How the sample orders stand, the newest first. Most wait for the shop. */
const statuses = [
  ...[stages.paid, stages.unpaid, stages.returning, stages.paid, stages.leased, stages.shipped],
  ...[stages.renewed, stages.paid, stages.onWayBack, stages.returned, stages.depositBack],
  ...[stages.completed, stages.cancelled, stages.returning, stages.completed, stages.leased],
]

export function sampleLeaseOrders({ customers, leaseGoods }: Store): LeaseOrder[] {
  const id = idGenerator('rentorder')
  const returnId = idGenerator('rentrefund')
  const { shop_id } = leaseGoods.rows[0]!
  const buyers = customers.rows.filter(({ shopId, phone }) => shopId === shop_id && phone)

  return statuses.map((status, n) => {
    const goods = pick(leaseGoods.rows, n)
    const renew_count = status === stages.renewed ? 2 : 0
    const order = orderOf(goods, pick(packagesOf(goods), n + 2), pick(buyers, 2 * n), {
      quantity: (1 + (n % 3)) * (1 + renew_count),
      is_worker: n % 2,
    })
    const { unpaid, paid, shipped, cancelled, returning } = stages
    const isPaid = ![unpaid, cancelled].includes(status)
    const isUsed = isPaid && ![paid, shipped].includes(status)
    return {
      ...order,
      id: id(),
      createTime: daysAgo(2 * n, 0.3),
      status,
      payTime: isPaid ? daysAgo(2 * n, 0.4) : '',
      renew_count,
      hours: order.hours / (1 + renew_count),
      use: {
        device_sn: isUsed || status === shipped ? `LC-${2600 + n}` : '',
        start_time: isUsed ? daysAgo(2 * n - 1, 0.2) : '',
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
