import type { Row } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'
import { shopsOfOtherTenants } from './platformShops.ts'
import type { Shop } from './shops.ts'

export interface Association extends Row {
  /** Id of the shop that has asked another shop (`passiveShopId`) to accept each other's member cards. */
  activeShopId: string
  passiveShopId: string
  /** 0: under review, 1: active, 2: refused, 3: dissolved. */
  status: '0' | '1' | '2' | '3'
  /**
   * Decision of the shop that was asked (`passiveShopId`). 0: pending, 1: approved, 2: refused.
   * `platformStatus` is the decision of the platform and uses the same codes.
   */
  shopStatus: 0 | 1 | 2
  platformStatus: 0 | 1 | 2
  platformDesc: string
  auditTime: string
}

const stages = {
  applied: { status: '0', shopStatus: 0, platformStatus: 0 },
  passed: { status: '0', shopStatus: 1, platformStatus: 0 },
  active: { status: '1', shopStatus: 1, platformStatus: 1 },
  refused: { status: '2', shopStatus: 2, platformStatus: 0 },
  refusedByPlatform: { status: '2', shopStatus: 1, platformStatus: 2 },
  dissolved: { status: '3', shopStatus: 1, platformStatus: 1 },
} as const

/** Creates sample agreements between shops that accept each other's member cards ("joint shops"). */
export function sampleAssociations(shops: readonly Shop[]): Association[] {
  const [fruit, beauty, restaurant, training] = shops as [Shop, Shop, Shop, Shop]
  const { tea, bakery, dumplings, books, nails, juice } = shopsOfOtherTenants
  const id = sampleIdGenerator('shopassociation')
  const between = (
    active: { id: string },
    passive: { id: string },
    stage: keyof typeof stages,
    days: number,
    platformDesc = '',
  ): Association => ({
    id: id(),
    activeShopId: active.id,
    passiveShopId: passive.id,
    ...stages[stage],
    platformDesc,
    createTime: timeDaysAgo(days + 3, 0.4),
    updateTime: timeDaysAgo(days, 0.6),
    auditTime: stage === 'applied' ? '' : timeDaysAgo(days, 0.6),
  })
  return [
    between(fruit, restaurant, 'active', 96),
    between(fruit, tea, 'active', 41),
    between(fruit, bakery, 'applied', 1),
    between(fruit, books, 'passed', 2),
    between(fruit, beauty, 'refused', 60, '两店客群差别较大，暂不考虑'),
    between(fruit, nails, 'refusedByPlatform', 33, '对方门店资质已过期'),
    between(fruit, dumplings, 'dissolved', 130),
    between(beauty, fruit, 'applied', 0),
    between(nails, fruit, 'applied', 4),
    between(dumplings, fruit, 'passed', 5),
    between(juice, fruit, 'active', 75),
    between(books, fruit, 'refused', 50, '请先确定卡项的结算方式'),
    between(training, fruit, 'dissolved', 210),
    between(restaurant, beauty, 'active', 150),
  ]
}
