import { idsOf, picture } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { workGoods } from './workGoods.samples.ts'

const categoryId = idsOf('workercategory')
export const workerCategories = ['家电维修师傅', '家政保洁师傅', '水电安装师傅'].map((name) => ({
  id: categoryId(),
  name,
}))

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
      real_name: user.nickName,
      phone_mob: user.phone,
      pic_url: user.avatar,
      sex: 2,
      province: '江苏省',
      city: '苏州市',
      area: '吴中区',
      latitude: { lat: 31.2626, lng: 120.6319 },
      card_id: '320506199003124528',
      card_img_z: picture('card'),
      card_img_f: picture('card'),
      policy_url: [picture('voucher')],
      certificate_url: null as string[] | null,
      other_url: [] as string[],
      cate_id: workerCategories[0]!.id,
      /** What he can serve. */
      goods_ids: workGoods.slice(0, 2).map((goods) => goods.id),
      create_time: '2025-06-18 09:30:12',
      WellReceivedRate: 98,
    }))
}

export type Worker = ReturnType<typeof sampleWorkers>[number]

/** Who has joined because a worker has brought him along. */
export function sampleInvitations({ customers, workers }: Store) {
  const id = idsOf('invitation')
  return workers.rows.flatMap((worker) =>
    customers.rows
      .filter(({ shopId }) => shopId === worker.shop_id)
      .map(({ headimgUrl: pic_url, nickName: name, createTime: create_time }) => ({
        id: id(),
        worker_id: worker.id,
        pic_url,
        name,
        create_time,
      })),
  )
}
