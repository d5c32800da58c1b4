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

/** How an order leaves the pool, and how it gets back there. */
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

/** Handed back meanwhile, an order may have been grabbed by somebody else, who would lose it. */
async function requireSameTechnician({ order_id, appoint_id }: AppointOrder) {
  const now = await tryLoadBeforeAction(() => unwrap(getAppointment(order_id)))
  if (appoint_id && now?.appoint_id && !is(now.appoint_id, appoint_id))
    throw new ReplyError('该订单已由其他技师接单')
}

/** Asks the user, then the back end. Tells whether the order has moved. */
export async function confirmAndMoveInPool(
  step: 'grab' | 'returnToPool' | 'withdraw',
  order: AppointOrder,
): Promise<boolean> {
  const { actionText, content, request, isDone, ...texts } = poolSteps[step]
  if (step === 'returnToPool') await requireSameTechnician(order)
  if (!(await confirm(`${describeAppointment(order)}\n${content}`, actionText, texts))) return false
  // Who grabs an order once more would read that it has gone to somebody.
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
