/*
 * Seeds real names and bank cards from the sample agents into two maps that live as long as the
 * registered endpoints, then serves them together with top-up options and a points summary. A bank
 * card needs a real name first, and the bank card endpoints also note which user the real name
 * endpoints then act for. Top-ups only produce an order number, while points are worked out from
 * the store on request.
 */
import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import { idGenerator, newId } from '../../frame/values.ts'
import { pointsSummary } from './balances.ts'
import { createPending } from './rewards.ts'
import { paidAgents } from './withdrawals.samples.ts'

interface RealName {
  realName: string
  idCard: string
}

interface BankCard {
  userId: string
  belongBank: string
  cardNum: string
  openAccountPlace: string
  /** Taken from the real name. */
  openAccountUser: string
}

interface Recharge {
  amount: string
  optionId: string
  paymentType: string
}

const optionId = idGenerator('investoption')
/**
 * By position, the options 100, 200, 500 and 1000 give 0, 50, 100 and 150 points. The extra amount
 * starts at the third one: 500 / 20 = 25, and 1000 gives 50.
 */
const options = [100, 200, 500, 1000].map((amount, index) => ({
  id: optionId(),
  amount,
  giveIntegral: 50 * index,
  giveAmount: index > 1 ? amount / 20 : 0,
}))

/** What the users keep with their consumer accounts. */
export const wallet: Part = (api, store) => {
  const pendingOf = createPending(store)
  const people = new Map<string, RealName>()
  const bankCards = new Map<string, BankCard>()
  for (const { id, realName, idCard, ...card } of paidAgents(store)) {
    people.set(id, { realName, idCard })
    bankCards.set(id, { ...card, userId: id, openAccountUser: realName })
  }

  // The mall isn't told whose name is asked for. Before it, everybody asks for his own bank account.
  let asker = ''
  const ask = (userId = '') => (asker = userId)

  api.mall.get('/mallapi/userinfo/real/name/check', () => people.has(asker))
  api.mall.get('/mallapi/userinfo/real/name/authentication', () => people.get(asker))
  api.mall.post<RealName>('/mallapi/userinfo/real/name/authentication', ({ body }) => {
    if (people.has(asker)) refuse('已实名认证')
    people.set(asker, body)
  })

  api.mall.get('/mallapi/user/bank/card', ({ query }) => bankCards.get(ask(query.userId)))
  api.mall.post<BankCard>('/mallapi/user/bank/card', ({ body }) => {
    const { realName } = people.get(ask(body.userId)) ?? refuse('请先进行实名认证')
    // A card can be entered once per user; a second attempt is refused, not overwritten.
    if (bankCards.has(body.userId)) refuse('请联系客服人员进行修改')
    bankCards.set(body.userId, { ...body, openAccountUser: realName })
  })

  api.mall.get('/mallapi/invest/option/list', () => options)
  api.get('/mall/investOption/list/page', ({ query }) => paged(options, query))
  api.mall.post<Recharge>('/mallapi/invest/submit', ({ body }) => {
    const option = options.find((one) => one.id === body.optionId)
    // A known option decides the amount, whatever `amount` says. Otherwise the typed text counts,
    // and text that isn't a number becomes NaN, which fails the check below just as 0 does.
    const amount = option?.amount ?? Number(body.amount)
    if (!(amount > 0)) refuse('请选择充值金额')
    return { orderNo: newId(), amount, paymentType: body.paymentType }
  })

  api.legacy('coin.my_coin', ({ fields }) => {
    const customer = store.customers.get(fields.user_id)
    const { current, used, total: earned } = pointsSummary(store, customer)
    const waiting = total(pendingOf(customer.id, { assetType: '3' }), ({ value }) => value)
    return { memberNowCoin: current, memberTayCoin: waiting, memberUseCoin: used, memberSumCoin: earned }
  })
}
