import type { Code } from '@/common/codes'
import { serverNow } from '@/platform/serverTime'
import { getUser } from '@/store/service'
import type { AppointOrder } from './appointment'

/** As in 2026-3-5 9:5:3: the back end keeps it in this form. */
function writeOffTime(now: Date): string {
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()]
  return `${day.join('-')} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(':')}`
}

/** What goes along with a step that the user takes in the name of the shop that was booked, whichever he works in. */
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
