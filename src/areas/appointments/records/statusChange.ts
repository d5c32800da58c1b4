import type { Code } from '@/common/codes'
import { serverNow } from '@/platform/serverTime'
import { getUser } from '@/store/service'
import type { AppointOrder } from './appointment'

/** Formats a time without leading zeros, e.g. "2026-3-5 9:5:3". */
function writeOffTime(now: Date): string {
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()]
  return `${day.join('-')} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(':')}`
}

/**
 * Creates the payload for a status change of an appointment. The payload contains the booked shop, even if the user has selected
 * another one.
 */
export function toStatusChangePayload<Status extends Code>(
  { order_id, shop_id, shop_name }: Pick<AppointOrder, 'order_id' | 'shop_id' | 'shop_name'>,
  status: Status,
  now = new Date(serverNow()),
) {
  const user = getUser()
  return {
    order_id,
    status,
    write_off_user_id: user?.id,
    write_off_shop_id: shop_id,
    write_off_time: writeOffTime(now),
    write_off_shop_name: shop_name,
    write_off_user_name: user?.nickName,
  }
}
