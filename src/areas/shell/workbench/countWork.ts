import type { StatusCount, TeamStatusCount } from '@/areas/workOrders/api/counts'
import { is } from '@/common/codes'

/** What a service worker has to do and has done, from the counts of his own orders or of his team's. */
export function countWork(rows: readonly (StatusCount | TeamStatusCount)[]) {
  const work = { beServer: 0, InService: 0, Completed: 0 }
  for (const row of rows) {
    const isTeam = 'key' in row
    const [status, count] = isTeam ? [row.key, row.count] : [row.status, row.order_count]
    // The names go before the codes.
    if (row.status_txt === '待服务') work.beServer = Number(count)
    else if (isTeam && row.status_txt === '待接单') continue
    else if (is(status, 52)) work.InService = Number(count)
    else if (is(status, 73)) work.Completed += Number(count)
  }
  return work
}
