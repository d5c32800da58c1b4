import { expect, test } from 'vitest'
import { countWork } from './countWork'

test('completed orders add up, and what has a name of its own is counted by it', () => {
  const own = [
    { status_txt: '待服务', status: 52, order_count: '4' },
    { status_txt: '待接单', status: '52', order_count: 3 },
    { status_txt: '已完成', status: 73, order_count: 2 },
    { status_txt: '已评价', status: 73, order_count: '3' },
  ]
  expect(countWork(own)).toEqual({ beServer: 4, InService: 3, Completed: 5 })

  // A team's orders may be waiting for one of the others.
  const team = own.map(({ status_txt, status, order_count }) => ({
    status_txt,
    key: status,
    count: order_count,
  }))
  expect(countWork(team)).toEqual({ beServer: 4, InService: 0, Completed: 5 })
})
