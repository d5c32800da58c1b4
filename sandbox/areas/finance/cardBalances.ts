/*
 * Shows the balance of one member card and its paged history. Both endpoints find the card through
 * findUserCard and convert amounts with toFen just before they answer.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'

/** Converts yuan to fen. Card balances are sent in fen. */
const toFen = (amount: number) => Math.round(100 * amount)

export const cardBalanceEndpoints: EndpointGroup = (api, { cardChanges, userCards }) => {
  // Card and user must both match, so a card id paired with another user is refused like an
  // unknown one.
  const findUserCard = ({ user, card }: Query) =>
    userCards.rows.find((one) => one.id === card && one.userId === user) ?? refuse('会员卡不存在')
  api.distribution.get('/das/admin/asset/:user/info/:card', ({ params }) => {
    const { remainAmount, consumPrice } = findUserCard(params)
    return { current: toFen(remainAmount), total: toFen(remainAmount + consumPrice) }
  })
  api.distribution.get('/das/admin/asset/history/:user/:card', ({ params, query }) => {
    const card = findUserCard(params)
    // `valueType` "1" selects increases. Any other value, or none, selects the rest, including
    // changes of zero.
    const changes = cardChanges.rows.filter(
      ({ cardId, amount }) => cardId === card.id && amount > 0 === (query.valueType === '1'),
    )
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
}
