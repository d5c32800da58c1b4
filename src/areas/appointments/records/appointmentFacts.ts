import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { withoutSeconds } from '@/common/dates'
import type { AppointOrder } from './appointment'

const personText = (name: string | undefined, id: Code | undefined) =>
  (name ?? '') + (isEmpty(id) ? '' : `(${id})`)

/** Returns all details of an appointment, grouped by heading. */
export const appointmentFacts = (order: AppointOrder) => ({
  服务时间: {
    '开始时间:': withoutSeconds(order.start_time),
    '结束时间:': order.write_off_time,
    '服务人员:': personText(order.write_off_user_name, order.write_off_user_id),
  },
  预约信息: {
    '预约项目:': order.project,
    '服务方式:': is(order.service_type, 1) ? '预约到店' : '预约上门',
    '服务时长:': isEmpty(order.servie_time) ? '' : `${order.servie_time}分钟`,
    '预约人员:': personText(order.staff_name, order.staff_id),
    '预约时间:': order.created_at,
    '预约单号:': order.order_id,
  },
  客户信息: {
    '联系人:': order.user_name,
    '联系方式:': order.phone_tel,
    '预约地点:': order.address,
    '留言备注:': order.remark,
  },
})
