import { ReplyError, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { unwrapWithSuccessToast } from '@/components/requests/useAction'
import { confirm } from '@/platform/dialogs'
import { ownBookableSubject } from '@/store/records'
import { getAppointment } from './api/appointments'
import { moveOrderOutOffPool, rollbackOrderFromPool, seizeOrderFromPool } from './api/pool'
import { describeAppointment } from './records/appointment'
import type { AppointOrder } from './records/appointment'

/**
 * Steps that take an appointment from the pool or put it back: confirmation texts, request, and a check whether the step has
 * succeeded.
 */
const poolSteps = {
  grab: {
    actionText: '接单',
    content: '您确定接单吗?',
    request: seizeOrderFromPool,
    isDone: ({ appoint_id }: AppointOrder) => is(appoint_id, ownBookableSubject().id ?? ''),
  },
  returnToPool: {
    actionText: '取消订单',
    content: '您确定取消订单吗?',
    request: rollbackOrderFromPool,
    isDone: ({ status }: AppointOrder) => is(status, 7),
  },
  withdraw: {
    actionText: '撤销订单',
    title: '确认撤销订单?',
    content: '撤销订单后技师不可抢单',
    request: moveOrderOutOffPool,
    isDone: ({ status }: AppointOrder) => is(status, 6),
  },
}

/**
 * Throws an error if the appointment now belongs to another technician. Returning it to the pool would take it away from that
 * technician.
 */
async function requireSameTechnician({ order_id, appoint_id }: AppointOrder) {
  const now = await tryLoadBeforeAction(() => unwrap(getAppointment(order_id)))
  if (appoint_id && now?.appoint_id && !is(now.appoint_id, appoint_id))
    throw new ReplyError('该订单已由其他技师接单')
}

/** Asks the user for confirmation and moves an appointment into or out of the pool. Returns false if the user cancels. */
export async function confirmAndMoveInPool(
  step: 'grab' | 'returnToPool' | 'withdraw',
  order: AppointOrder,
): Promise<boolean> {
  const { actionText, content, request, isDone, ...texts } = poolSteps[step]
  if (!(await confirm(`${describeAppointment(order)}\n${content}`, actionText, texts))) return false
  // Checked after the question, because the appointment can change while the question is open.
  if (step === 'returnToPool') await requireSameTechnician(order)
  // If the response is lost, the appointment is loaded to check whether the step succeeded. Sending the request again would cause
  // an error.
  const answer = sendAndVerify(
    () => request(order),
    async () => {
      const now = (await getAppointment(order.order_id)).data
      return Boolean(now && isDone(now))
    },
  )
  await unwrapWithSuccessToast(answer.then((reply) => reply ?? { code: 0, data: null }))
  return true
}
