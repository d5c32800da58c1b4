import type { Page } from '@/api/reply'
import { phpRequest } from '@/api/script/service'
import type { FaultApply, ListedFaultApply } from '../records/faultApply'

/** With a `field_name` it finds the reports that have the `field_value` there. */
export const getFaultReport = ({
  current: page,
  size: limit,
  ...filter
}: Page & { status?: string; field_name?: 'id'; field_value?: string }) =>
  phpRequest<{ list?: ListedFaultApply[] | null } | null>('OrderMatching.goods_FaultApplyList', {
    page,
    limit,
    ...filter,
  })

/** Reads a report, or decides on it: 1 approves, -1 rejects. */
export const operaFaultReport = (
  fields: { cmd: 'get'; id: string } | { cmd: 'save'; id: string; status: 1 | -1 },
) => phpRequest<FaultApply | null>('OrderMatching.goods_FaultApply', { ...fields })

/** Makes a work order of an approved report. */
export const convertWorkOrder = (fields: {
  appointment_date: string
  appointment_time: string
  fault_apply_id: string
  user_id: string
}) => phpRequest<unknown>('OrderMatching.order_PayOrder', { app_type: 'MA', ...fields })
