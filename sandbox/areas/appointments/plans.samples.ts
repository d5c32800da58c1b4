import type { Row } from '../../framework/createTable.ts'
import { sampleIdGenerator } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

/** Working hours of one day. If the end is earlier than the start, the shift ends after midnight. */
export interface ShiftPlan extends Row {
  name: string
  shop_id: string
  start_time: string
  end_time: string
  /** Number of customers who can book the same time slot. */
  appointment_num: number
  /** Length of one bookable time slot in minutes. */
  time_interval: number
  rest_start_time: string | null
  rest_end_time: string | null
  /** 1: active, 2: to be reviewed, 3: disabled. */
  status: 1 | 2 | 3
}

type Pattern = [
  name: string,
  start: string,
  end: string,
  places: number,
  status: ShiftPlan['status'],
  rest?: string,
]

const patterns: Pattern[] = [
  ['全天班', '09:00', '21:00', 2, 1, '12:00-13:00'],
  ['早班', '09:00', '15:00', 1, 1],
  ['晚班', '15:00', '21:00', 1, 1, '18:00-18:30'],
  ['夜班', '20:00', '02:00', 3, 1],
  ['周末加开班', '08:00', '22:00', 2, 2, '12:00-13:00'],
  ['国庆假期短班', '10:00', '16:00', 1, 3],
]

const plansForShop = (shop_id: string) =>
  patterns.map(([name, start_time, end_time, appointment_num, status, rest]): Omit<ShiftPlan, 'id'> => {
    const [rest_start_time = null, rest_end_time = null] = rest?.split('-') ?? []
    return {
      name,
      shop_id,
      start_time,
      end_time,
      appointment_num,
      time_interval: name === '晚班' ? 30 : 60,
      rest_start_time,
      rest_end_time,
      status,
    }
  })

/** Returns the shift plans of a new shop. The app can't create plans, so each shop starts with some. */
export const initialShiftPlans = (shop_id: string): Omit<ShiftPlan, 'id'>[] =>
  plansForShop(shop_id).filter(({ status }) => status === 1)

export function sampleShiftPlans({ shops }: Store): ShiftPlan[] {
  const id = sampleIdGenerator('appointplan')
  return shops.rows.flatMap((shop) => plansForShop(shop.id).map((plan) => ({ id: id(), ...plan })))
}
