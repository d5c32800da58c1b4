/*
 * Answers the distribution requests for commission rules, levels, member card balances and the
 * shops run by group leaders. Rules and levels are fixed lists built once on loading. Card
 * balances and shops are read from the store on each request, and card amounts are converted to
 * fen on the way out.
 */
import type { EndpointGroup } from '../../app.ts'
import { type Query, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import { isPaidAndKept } from '../orders/order.ts'
import { isChargingSite } from '../shop/shops.ts'

/**
 * The ids are texts counted from "1" in list order, so inserting a rule in the middle shifts the
 * ids after it.
 */
const rules = ['门店统一分佣（10%）', '储值卡分佣（5%）', '服务项目分佣（8%）'].map((name, index) => ({
  rid: String(index + 1),
  name,
}))

/** Customers name theirs by `disLevelId`. */
const levels = {
  agent: ['合伙人', '区域代理', '城市代理'].map((name, index) => ({ type: 11 + index, name })),
  member: ['会员', '推广员'].map((name, index) => ({ type: 1 + index, name })),
}

/** Assets are counted in fen. */
const toFen = (amount: number) => Math.round(100 * amount)

export const distributionEndpoints: EndpointGroup = (
  api,
  { cardChanges, orders, shops, userCards, users },
) => {
  api.distribution.get('/dis/admin/rule/rules', () => rules)
  api.distribution.get('/dis/admin/site/level', () => levels)
  api.distribution.get('/dis/setting/site/level', () => levels)

  const findUserCard = ({ user, card }: Query) =>
    userCards.rows.find((one) => one.id === card && one.userId === user) ?? refuse('会员卡不存在')
  api.distribution.get('/das/admin/asset/:user/info/:card', ({ params }) => {
    // The total is what is left plus what was spent: 12.5 and 7.5 yuan give 2000 fen.
    const { remainAmount, consumPrice } = findUserCard(params)
    return { current: toFen(remainAmount), total: toFen(remainAmount + consumPrice) }
  })
  api.distribution.get('/das/admin/asset/history/:user/:card', ({ params, query }) => {
    const card = findUserCard(params)
    const changes = cardChanges.rows.filter(
      ({ cardId, amount }) => cardId === card.id && amount > 0 === (query.valueType === '1'),
    )
    // The page size is fixed at 20, and `count` is the number of matching changes on all pages.
    const { records, total } = paginate(changes, { descs: 'create_time', page: query.page, size: 20 })
    return {
      records: records.map(({ utype, amount, balance, detail, createTime }) => ({
        utype,
        delta: toFen(amount),
        current: toFen(balance),
        detail,
        createdTime: createTime,
      })),
      count: total,
    }
  })

  // The shops that group leaders below an agent run.
  api.mall.get('/mallapi/useragentapplyrecord/getLowerLevelAgent/:id', () => {
    const month = timeText().slice(0, 7)
    // The first shop is left out by position, so this depends on the order of the rows.
    const run = shops.rows.slice(1).filter((shop) => !isChargingSite(shop))
    return run.flatMap((shop) => {
      const bound = users.rows.filter((user) => user.shopId === shop.id && user.userId)
      // A user of type "2" is preferred as leader, otherwise the first user bound to the shop is
      // taken. Only users with a customer id qualify, as that id is returned as `groupHeader`.
      const leader = bound.find(({ type }) => type === '2') ?? bound[0]
      const sales = orders.rows.filter(
        (one) => one.shopId === shop.id && one.createTime.startsWith(month) && isPaidAndKept(one),
      )
      // `monthSales` is a number of orders, not an amount. A shop without a leader yields an empty
      // array, which flatMap drops.
      return leader ? [{ ...shop, groupHeader: leader.userId, monthSales: sales.length }] : []
    })
  })
}
