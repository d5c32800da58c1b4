import { idsOf } from '../../frame/values.ts'
import type { Store } from '../../store.ts'

/** They all work in the agent's team. */
export function sampleWorkers({ users }: Store) {
  const id = idsOf('worker')
  return users.rows
    .filter((user) => user.type === '9')
    .map((user) => ({
      id: id(),
      user_id: user.id,
      parent_id: users.rows.find((one) => one.type === '4')?.id ?? '',
      shop_id: user.shopId,
      name: user.nickName,
      phone_mob: user.phone,
      pic_url: user.avatar,
      WellReceivedRate: 98,
    }))
}

export type Worker = ReturnType<typeof sampleWorkers>[number]
