import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, newId } from '../../framework/values.ts'
import { agentsWithBankCard } from './withdrawals.samples.ts'

interface RealName {
  realName: string
  idCard: string
}

interface BankCard {
  userId: string
  belongBank: string
  cardNum: string
  openAccountPlace: string
  /** Account holder. The back end fills in the user's verified real name. */
  openAccountUser: string
}

interface Recharge {
  amount: string
  optionId: string
  paymentType: string
}

const optionId = sampleIdGenerator('investoption')
const options = [100, 200, 500, 1000].map((amount, index) => ({
  id: optionId(),
  amount,
  giveIntegral: 50 * index,
  giveAmount: index > 1 ? amount / 20 : 0,
}))

/** Endpoints for users' real names and bank cards, and for the amounts offered for balance top-ups. */
export const bankCardAndRechargeEndpoints: EndpointGroup = (api, store) => {
  const realNames = new Map<string, RealName>()
  const bankCards = new Map<string, BankCard>()
  for (const { id, realName, idCard, ...card } of agentsWithBankCard(store)) {
    realNames.set(id, { realName, idCard })
    bankCards.set(id, { ...card, userId: id, openAccountUser: realName })
  }

  // Id of the user in the latest request for a bank card. Requests for a real name don't contain a user id, so they use this one.
  let asker = ''
  const ask = (userId = '') => (asker = userId)

  api.mall.get('/mallapi/userinfo/real/name/check', () => realNames.has(asker))
  api.mall.get('/mallapi/userinfo/real/name/authentication', () => realNames.get(asker))
  api.mall.post<RealName>('/mallapi/userinfo/real/name/authentication', ({ body }) => {
    if (realNames.has(asker)) refuse('已实名认证')
    realNames.set(asker, body)
  })

  api.mall.get('/mallapi/user/bank/card', ({ query }) => bankCards.get(ask(query.userId)))
  api.mall.post<BankCard>('/mallapi/user/bank/card', ({ body }) => {
    const { realName } = realNames.get(ask(body.userId)) ?? refuse('请先进行实名认证')
    if (bankCards.has(body.userId)) refuse('请联系客服人员进行修改')
    bankCards.set(body.userId, { ...body, openAccountUser: realName })
  })

  api.mall.get('/mallapi/invest/option/list', () => options)
  api.get('/mall/investOption/list/page', ({ query }) => paginate(options, query))
  api.mall.post<Recharge>('/mallapi/invest/submit', ({ body }) => {
    const option = options.find((one) => one.id === body.optionId)
    const amount = option?.amount ?? Number(body.amount)
    if (!(amount > 0)) refuse('请选择充值金额')
    return { orderNo: newId(), amount, paymentType: body.paymentType }
  })
}
