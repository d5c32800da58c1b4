import { expect, test, vi } from 'vitest'
import { toStatusChangePayload } from './statusChange'

vi.mock('@/store/service', () => ({ getUser: () => ({ id: '9', nickName: '许文静' }) }))

test("sends the time of an appointment's status change without leading zeros", () => {
  expect(
    toStatusChangePayload(
      { order_id: '1', shop_id: '7', shop_name: '观前街店' },
      '3',
      new Date(2024, 11, 1, 8, 4, 9),
    ),
  ).toEqual({
    order_id: '1',
    status: '3',
    write_off_user_id: '9',
    write_off_shop_id: '7',
    write_off_time: '2024-12-1 8:4:9',
    write_off_shop_name: '观前街店',
    write_off_user_name: '许文静',
  })
})
