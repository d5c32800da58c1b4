import { timeDaysAgo, sampleIdGenerator, pickCyclic, pseudoRandom, timeText } from '../../framework/values.ts'
import type { User } from '../shared/session.ts'
import type { Shop } from '../shop/shops.ts'
import type { HealthFile } from './files.samples.ts'

/** Business lines, ordered by their codes. 1: beauty care, 2: medical aesthetics, 3: wellness. */
const businessLines = ['生美', '医美', '大健康']

const demandTexts: [description: string, resolveWay: string][] = [
  ['入睡困难，夜里醒两三次，希望三个月内改善睡眠', '大健康'],
  ['换季时两颊泛红发干，想修复皮肤屏障', '生美'],
  ['法令纹明显，想在女儿婚礼前改善，预算两万元以内', '医美'],
  ['产后腰围一直下不去，目标六十八厘米', '大健康'],
  ['久坐办公，肩颈酸痛，希望每周护理一次', '生美'],
  ['眼下有细纹和黑眼圈，担心针剂的风险，想先了解方案', '医美'],
  ['手脚冰凉，经期腹痛', '大健康'],
  ['毛孔粗大，鼻翼出油多', '生美'],
  ['额头有一处旧疤，想淡化', '医美'],
  ['头皮敏感，洗头时一次掉四五十根头发', '生美'],
  ['血压偏高，正在服药，想配合饮食调理', '大健康'],
  ['晒后色斑加重，想先做一次皮肤检测', '医美'],
  ['体检提示骨量减少，想要一份运动计划', '大健康'],
  ['颈纹加深，冬天容易起皮', '生美'],
]

const treatments: [content: string, operation: string, inventory: string][] = [
  ['肩颈舒缓护理 60 分钟，右侧肌肉较紧', '热敷 10 分钟后推拿，力度中等，避开颈前侧', '赠送手部护理一次'],
  ['面部补水护理，两颊泛红比上次减轻', '不用磨砂膏，面膜敷 12 分钟', ''],
  ['艾灸足三里和关元，各 15 分钟', '', '艾条剩 6 根'],
  ['头皮清洁与按摩', '水温 38 度，不用含薄荷的产品', '赠送洗发水小样两瓶'],
]

/**
 * Creates sample records for the customers' health files. The number of records differs: some files have more than fit on a page,
 * others have three, one or none.
 */
const sampleRecordsPerFile = <Told, Made>(
  files: HealthFile[],
  told: Told[],
  make: (file: HealthFile, one: Told, at: number) => Made,
) =>
  files
    .filter(({ self }) => !self)
    .flatMap((file, index) =>
      told.slice(0, pickCyclic([told.length, 3, 1, 0], index)).map((one, at) => make(file, one, at)),
    )

/** Returns an administrator, owner or clerk who can access the file's shop. `at` selects one of them. */
const pickStaffOfShop = (file: HealthFile, users: User[], at: number) =>
  pickCyclic(
    users.filter(({ shopIds, type }) => shopIds.includes(file.shopId) && ['1', '2', '3'].includes(type)),
    at,
  )

export function sampleDemands(files: HealthFile[], users: User[]) {
  const id = sampleIdGenerator('customerdemand')
  return sampleRecordsPerFile(files, demandTexts, (file, [description, resolveWay], at) => ({
    id: id(),
    fileId: file.id,
    userId: file.userId,
    shopId: file.shopId,
    description,
    resolveWay,
    state: [1, 2, 3][at] ?? 1,
    commitUserId: pickStaffOfShop(file, users, at).username,
    createTime: timeDaysAgo(2 + 3 * at, 0.3),
  }))
}

export type Demand = ReturnType<typeof sampleDemands>[number]

const dateInDays = (days: number) => timeText(Date.now() + days * 86_400_000).slice(0, 10)

/** Creates a service plan for each demand. Every fifth plan isn't linked to its demand. */
export function sampleServicePlans(demands: Demand[]) {
  const id = sampleIdGenerator('serviceplan')
  return demands.map((demand, index) => {
    const planCycle = 1 + (index % 2)
    return {
      id: id(),
      fileId: demand.fileId,
      userId: demand.userId,
      shopId: demand.shopId,
      demandId: index % 5 === 4 ? undefined : demand.id,
      bizType: 1 + businessLines.indexOf(demand.resolveWay),
      // State 3 of a demand means satisfied. The plan for such a demand is concluded, which is state 3, too.
      state: demand.state === 3 ? 3 : index % 7 === 6 ? 2 : 1,
      planType: pickCyclic([1, 2, 1, 2, 3], index),
      planCycle,
      comingBeginDate: dateInDays(3 + 2 * (index % 14)),
      comingEndDate: planCycle === 2 ? dateInDays(9 + 2 * (index % 14)) : '',
      planAmount: 380 + 100 * pseudoRandom(index, 60),
      createTime: demand.createTime,
    }
  })
}

export type Plan = ReturnType<typeof sampleServicePlans>[number]

export function sampleServiceLogs(files: HealthFile[], users: User[], shops: Shop[]) {
  const id = sampleIdGenerator('servicelog')
  const visits = Array.from({ length: 13 }, (_, index) => pickCyclic(treatments, index))
  return sampleRecordsPerFile(
    files,
    visits,
    (file, [serviceContent, serviceOperation, serviceInventory], at) => {
      const { id: serviceUserId, nickName: serviceNickname } = pickStaffOfShop(file, users, at)
      return {
        id: id(),
        fileId: file.id,
        userId: file.userId,
        realName: file.realName,
        shopId: file.shopId,
        shopName: shops.find((shop) => shop.id === file.shopId)!.name,
        serviceContent,
        serviceOperation,
        serviceInventory,
        serviceUserId,
        serviceNickname,
        createTime: timeDaysAgo(1 + 7 * at, 0.4),
      }
    },
  )
}
