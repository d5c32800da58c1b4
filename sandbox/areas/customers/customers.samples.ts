import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  timeText,
} from '../../framework/values.ts'
import type { Shop } from '../shop/shops.ts'
import type { Level } from './levels.samples.ts'

export interface LevelRise {
  from: string
  to: string
  /** Points that the customer received as a gift for reaching the member level. */
  points: number
  /** Id of the card purchase that raised the customer to this member level. Empty if the level was reached by other spending. */
  cardOrderId: string
}

/** Sample names. Names of women and men alternate, to match the sample pictures. */
const names =
  '欧阳晓梅 王建国 陈思思 李想 阿依古丽·买买提 徐志远 赵敏 胡一诺 孙丽华 朱建平 周雨桐 高子涵 林婉清 何俊杰 郭秀英 马晓东 罗佳怡 梁国庆 宋雅琴 郑浩然 谢芳 唐明亮 韩冬梅 于洋 冯玉兰 萧景行 董小满 曹家福记团购群主（城南片区自提点） 程瑶 邓立群 袁媛 沈嘉禾 许诺 彭程 傅红梅 卢俊峰 曾可 蒋文涛 吕芳 苏明'.split(
    ' ',
  )

const tagId = sampleIdGenerator('usertag')
/** Sample tags that shops can attach to customers. */
export const tags = ['老客户', '高消费', '爱凑单', '需要回访', '团购达人'].map((name) => ({
  id: tagId(),
  name,
}))

/** Number of sample customers who are agents. They are the first ones in the list. */
export const AGENTS = 10

/** Creates sample customers, most of them for the first shop. The last four are visitors without a phone number. */
export function sampleCustomers(shops: Shop[], levels: Level[]) {
  const id = sampleIdGenerator('userinfo')
  return names.map((nickName, index) => {
    const shop = pickCyclic(shops, pickCyclic([0, 0, 0, 1, 0, 1, 0, 2, 0, 3], index))
    const visitor = index >= names.length - 4
    return {
      id: id(),
      tenantId: shop.tenantId,
      shopId: shop.id,
      userCode: String(100260 + index),
      nickName,
      headimgUrl: visitor ? '' : samplePicturePath(`face-${(index % 6) + 1}`),
      phone: visitor ? '' : `13${String(812345678 + 104729 * index).slice(0, 9)}`,
      sex: 1 + ((index + 1) % 2),
      // The first customer's birthday is today.
      birthday: index
        ? `${1968 + pseudoRandom(index, 38)}-0${1 + (index % 9)}-${10 + pseudoRandom(index, 18)}`
        : `1988${timeText().slice(4, 10)}`,
      email: '',
      appType: pickCyclic([1, 1, 2, 3], index),
      country: '中国',
      province: '江苏省',
      city: '苏州市',
      area: shop.area,
      loginCount: 3 + pseudoRandom(index, 200),
      /** Balance for purchases in the mall, in yuan. */
      balance: visitor ? 0 : 5 * pseudoRandom(index, 40),
      pointsCurrent: 10 * pseudoRandom(index, 400),
      /** Total spending, without purchases of cards and without sample orders. */
      spent: 0,
      rises: [] as LevelRise[],
      userLevelId: levels.filter((level) => level.shopId === shop.id)[index % 4]!.id,
      /** Level of the customer. 1 and 2: members, 11 and above: agents. */
      disLevelId: index < AGENTS ? 11 + (index % 3) : 1,
      tags: index % 3 ? [] : [tags[0]!],
      createTime: timeDaysAgo(index < 30 ? 60 + 4 * index : index - 30, 0.6),
    }
  })
}

export type Customer = ReturnType<typeof sampleCustomers>[number]

/** Returns the customers of a shop who registered at least 60 days ago. Only these customers have sample orders. */
export const listLongStandingCustomers = (shopId: string, customers: Customer[]) =>
  customers.filter((customer) => customer.shopId === shopId && customer.createTime < timeDaysAgo(60, 1))

/**
 * Returns a customer with the field names that the app expects in responses. Customers saved by the app can contain `name` and
 * `headerUrl` instead of `nickName` and `headimgUrl`.
 */
export const withAppFieldNames = ({
  name,
  headerUrl,
  ...customer
}: Customer & { name?: string; headerUrl?: string }) => ({
  ...customer,
  nickName: name ?? customer.nickName,
  // For customers, the app reads the points from `point`. For orders, it reads them from `pointsCurrent`.
  point: customer.pointsCurrent,
  headimgUrl: headerUrl ?? customer.headimgUrl,
})
