import { takenAloud } from '@/components/useAction'
import { t } from '@/locales'
import { confirm } from '@/platform/dialogs'
import { moveOrderOutOffPool, rollbackOrderFromPool, seizeOrderFromPool } from './api/pool'
import { appointmentMoved } from './appointmentMoved'
import type { AppointOrder } from './records/appointment'

/** How an order leaves the pool, and how it gets back there. */
const steps = {
  grab: { content: '您确定接单吗?', ask: seizeOrderFromPool },
  handBack: { content: '您确定取消订单吗吗?', ask: rollbackOrderFromPool },
  withdraw: { title: '确认撤销订单?', content: '撤销订单后技师不可抢单', ask: moveOrderOutOffPool },
}

/** Asks the user, then the back end. */
export async function moveInPool(step: keyof typeof steps, { order_id }: AppointOrder): Promise<void> {
  const { title = t('public.hint'), content, ask } = { title: undefined, ...steps[step] }
  if (!(await confirm(content, { title }))) return
  await takenAloud(ask(order_id))
  appointmentMoved.emit()
}
