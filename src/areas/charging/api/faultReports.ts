import { serviceRequest } from '@/api/clients/service'
import { isSuccess, ReplyError, messageIn } from '@/api/reply'
import type { Page, ScriptReply } from '@/api/reply'
import type { FaultApply, ListedFaultApply } from '../records/faultApply'

/** With a `field_name` it finds the reports that have the `field_value` there. */
export const getFaultReport = ({
  current: page,
  size: limit,
  ...filter
}: Page & { status?: string; field_name?: 'id'; field_value?: string }): Promise<
  ScriptReply<{ list?: ListedFaultApply[] | null } | null>
> =>
  serviceRequest('OrderMatching.goods_FaultApplyList', {
    page,
    limit,
    ...filter,
  })

/** Reads a report, or decides on it: 1 approves, -1 rejects. */
export const operaFaultReport = (
  fields: { cmd: 'get'; id: string } | { cmd: 'save'; id: string; status: 1 | -1 },
): Promise<ScriptReply<FaultApply | null>> =>
  serviceRequest('OrderMatching.goods_FaultApply', { ...fields }, { writes: fields.cmd === 'save' })

/** The service's word about what it has done. An answer that doesn't say so brings no work order. */
export function requireSuccessMessage(reply: ScriptReply): string {
  if (!isSuccess(Object(reply))) throw new ReplyError(messageIn(reply), reply)
  return messageIn(reply) || '操作成功'
}

/** Makes a work order of an approved report. */
export const convertWorkOrder = (fields: {
  appointment_date: string
  appointment_time: string
  fault_apply_id: string
  user_id: string
  /** Whom the worker calls, if not the one who has reported it. */
  tel_num?: string
}): Promise<ScriptReply<unknown>> =>
  serviceRequest('OrderMatching.order_PayOrder', { app_type: 'MA', ...fields }, { writes: true })
