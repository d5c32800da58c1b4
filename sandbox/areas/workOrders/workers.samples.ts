import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { workOrderServices } from './workOrderServices.samples.ts'

const categoryId = sampleIdGenerator('workercategory')
export const workerCategories = ['家电维修师傅', '家政保洁师傅', '水电安装师傅'].map((name) => ({
  id: categoryId(),
  name,
}))

/** Worker levels, lowest first. */
const levels = ['新手师傅', '铜牌师傅', '银牌师傅', '金牌师傅']

/** Names of the sample workers, in an order that fits the faces in the sample pictures. */
const names =
  '钱志勇 陆建平 潘玉珍 朱海涛 沈雪芳 蒋国华 周立新 吴永康 姚春梅 马德胜 孙巧云 金大伟 许文斌 曹正华 徐秀兰 叶庆丰 古丽娜尔·阿不都热依木 范长青 石磊 邹志远 汤慧敏 方建军 何丽萍 施国平'.split(
    ' ',
  )

/** District names, spelled as in the app's region data. */
const areas = '吴中区 姑苏区 虎丘区 苏州工业园区 相城区 吴江区 昆山市 张家港市'.split(' ')

const introductions = [
  '从业十二年，擅长中央空调与咖啡机检修，随车备有常用配件。',
  '做事细致，上门穿鞋套，完工后打扫干净再走。',
  '',
]

const praise = ['很准时，修好以后还教我们怎么清洗滤网。', '', '态度好，价格和报价一样，没有乱加钱。']

/** Returns the sample workers. Workers with a user account come first. */
export function sampleWorkers({ customers, shops, users }: Store) {
  const id = sampleIdGenerator('worker')
  const userId = sampleIdGenerator('workeraccount')
  // Users with the type 9 are service workers. The sample clerk also works as a service worker.
  const accounts = [...users.rows]
    .filter((user) => user.type === '9' || user.username === 'clerk')
    .sort((one, other) => Number(other.type) - Number(one.type))
  const strangers = names.map((nickName, n) => ({
    id: userId(),
    nickName,
    avatar: samplePicturePath(`face-${(n % 6) + 1}`),
    phone: `136${52100000 + 10_729 * n}`,
    shopId: pickCyclic(shops.rows, n % 3).id,
  }))

  return [...accounts, ...strangers].map((user, n) => {
    const level = n ? pseudoRandom(n, levels.length) : 3
    return {
      id: id(),
      user_id: user.id,
      parent_id: users.rows.find((one) => one.type === '4')?.id ?? '',
      shop_id: user.shopId,
      name: user.nickName,
      real_name: user.nickName,
      phone_mob: user.phone,
      pic_url: user.avatar,
      sex: !n || [3, 5].includes(n % 6) ? 2 : 1,
      province: '江苏省',
      city: '苏州市',
      area: pickCyclic(areas, n),
      latitude: { lat: 31.2626, lng: 120.6319 },
      card_id: '320506199003124528',
      card_img_z: samplePicturePath('card'),
      card_img_f: samplePicturePath('card'),
      policy_url: [samplePicturePath('voucher')],
      certificate_url: (n ? [samplePicturePath('card'), samplePicturePath('voucher')] : null) as
        string[] | null,
      other_url: [] as string[],
      flair_img: n % 4 === 3 ? [] : [samplePicturePath('card'), samplePicturePath('book')],
      cate_id: pickCyclic(workerCategories, n).id,
      /** Ids of the services that the worker offers. */
      goods_ids:
        n === 5
          ? []
          : pickCyclic([workOrderServices, workOrderServices.slice(2)], n)
              .slice(0, 2 + (n % 3))
              .map(({ id }) => id),
      create_time: '2025-06-18 09:30:12',
      WellReceivedRate: 98 - (n % 7),
      description: pickCyclic(introductions, n),
      /** The second-to-last worker has no rating yet. */
      score: n === names.length ? null : 5 - pseudoRandom(n, 14) / 10,
      level_sort: level,
      level_name: levels[level],
      CommentList: Array.from({ length: n % 4 === 2 ? 0 : 1 + (n % 4) }, (_, at) => {
        const { headimgUrl: headimg_url, nickName: nick_name } = pickCyclic(customers.rows, 5 * n + at)
        return {
          headimg_url,
          nick_name,
          add_time: timeDaysAgo(4 + n + 9 * at, 0.4),
          comment: pickCyclic(praise, n + at),
        }
      }),
    }
  })
}

export type Worker = ReturnType<typeof sampleWorkers>[number]

/** Returns sample people who have joined through a worker's invitation. */
export function sampleAcceptedInvitations({ customers, workers }: Store) {
  const id = sampleIdGenerator('invitation')
  const worker = workers.rows[0]!
  return customers.rows
    .filter(({ shopId }) => shopId === worker.shop_id)
    .map(({ headimgUrl: pic_url, nickName: name, createTime: create_time }) => ({
      ...{ id: id(), worker_id: worker.id },
      ...{ pic_url, name, create_time },
    }))
}

export type AcceptedInvitation = ReturnType<typeof sampleAcceptedInvitations>[number]
