import { serviceRequest } from '@/api/clients/service'
import { isSuccess, ReplyError, messageIn } from '@/api/reply'
import type { Page, ScriptReply } from '@/api/reply'
import type { FaultApply, ListedFaultApply } from '../records/faultApply'

/** Loads a page of fault reports. `field_name` and `field_value` filter the list by one field. */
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

/** Loads a fault report (`get`), or sends the decision about the report (`save`). `status` 1: approved, -1: rejected. */
export const operaFaultReport = (
  fields: { cmd: 'get'; id: string } | { cmd: 'save'; id: string; status: 1 | -1 },
): Promise<ScriptReply<FaultApply | null>> =>
  serviceRequest('OrderMatching.goods_FaultApply', { ...fields }, { writes: fields.cmd === 'save' })

/** Returns the back end's success message. Throws if the response is missing, has no `code` or reports an error. */
export function requireSuccessMessage(reply: ScriptReply): string {
  if (!isSuccess(Object(reply))) throw new ReplyError(messageIn(reply), reply)
  return messageIn(reply) || '操作成功'
}

/** Creates a work order from an approved fault report. */
export const convertWorkOrder = (fields: {
  appointment_date: string
  appointment_time: string
  fault_apply_id: string
  user_id: string
  /** Phone number for the worker to call. Empty if the worker should call the customer who reported the fault. */
  tel_num?: string
}): Promise<ScriptReply<unknown>> =>
  serviceRequest('OrderMatching.order_PayOrder', { app_type: 'MA', ...fields }, { writes: true })
