/*
 * Builds sample group purchases and bargains for the shops in `sellers` and serves them in pages.
 * Both kinds grow from the same list of started activities, which supplies the goods, the
 * participants, the status and the period of validity. The samples are computed once, when the
 * endpoints are set up, and the requests only read them.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator, pickCyclic, timeText, roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

/** Progress of the sample activities: numbers of required and joined participants, and days since the start. */
const sampleProgress = [
  { required: 5, joined: 3, days: 0 },
  { required: 2, joined: 2, days: 0 },
  { required: 10, joined: 4, days: 3 },
  { required: 3, joined: 3, days: 1 },
  { required: 3, joined: 1, days: 0 },
  { required: 4, joined: 4, days: 5 },
]

/** Creates sample activities that customers have started, e.g. group purchases. Each activity lasts 24 hours. */
const sampleStartedActivities = ({ customers, goods, sellers }: Store) =>
  sellers.flatMap(({ id: shopId }) => {
    const people = customers.rows.filter((one) => one.shopId === shopId)
    const offered = goods.rows.filter((one) => one.shopId === shopId && one.shelf)
    // The progress list is used twice, and the second round starts 7 days earlier, so 4 of 10
    // after 3 days returns as 4 of 10 after 10 days. A full activity gets status 1. An incomplete
    // one gets 0 if it started today and 2 otherwise.
    return [...sampleProgress, ...sampleProgress].map(({ required, joined, days }, place) => {
      const started = place < sampleProgress.length ? days : days + 7
      const createTime = timeDaysAgo(started, 0.1)
      return {
        spu: pickCyclic(offered, place),
        people: Array.from({ length: joined }, (_, at) => pickCyclic(people, place + at)),
        required,
        started,
        run: {
          shopId,
          status: joined === required ? 1 : started ? 2 : 0,
          createTime,
          validBeginTime: createTime,
          validEndTime: timeText(Date.parse(createTime) + 86_400_000),
        },
      }
    })
  })

function sampleGrouponGroups(store: Store) {
  const [id, grouponId] = [sampleIdGenerator('grouponuser'), sampleIdGenerator('groupon')]
  return sampleStartedActivities(store).map(({ spu, people, required, run }) => {
    // The first participant's id and avatar are also spread into the group itself. This relies on
    // `joined` being at least 1 in the sample progress.
    const listGrouponUser = people.map(({ headimgUrl }) => ({ id: id(), headimgUrl }))
    return {
      ...run,
      ...listGrouponUser[0]!,
      listGrouponUser,
      spuId: spu.id,
      grouponId: grouponId(),
      grouponNum: required,
      grouponPrice: (0.8 * spu.priceDown).toFixed(2),
    }
  })
}

/**
 * Creates sample bargains, in which friends of a customer lower the price step by step. The first friends lower the price most.
 */
function sampleBargains(store: Store) {
  const [id, cutId] = [sampleIdGenerator('bargainuser'), sampleIdGenerator('bargaincut')]
  return sampleStartedActivities(store).map(({ spu, people, required, started, run }, place) => {
    const bargainPrice = roundMoney(0.7 * spu.priceDown)
    // The square root makes early cuts larger. With a price of 100, a bargain price of 70 and 4
    // required friends, the total grows from 15 to 21.21, 25.98 and 30.
    const totalCutBy = (count: number) =>
      roundMoney((spu.priceDown - bargainPrice) * Math.sqrt(count / required))
    const bargain = {
      ...run,
      id: id(),
      userInfo: people[0]!,
      bargainInfo: { name: `砍价 ${spu.name}`, goodsSpu: { id: spu.id, name: spu.name } },
      bargainPrice: bargainPrice.toFixed(2),
      havBargainAmount: totalCutBy(people.length).toFixed(2),
      floorBuy: place % 2,
      isBuy: run.status === 1 && place % 3 ? 1 : 0,
    }
    // Each cut is the difference between two rounded totals, so the cuts add up to
    // `havBargainAmount`: 15, 6.21, 4.77 and 4.02 make 29.98 + 0.02 only if rounded separately,
    // but exactly 30 here.
    const cuts = people.map(({ headimgUrl, nickName }, at) => ({
      id: cutId(),
      bargainUserId: bargain.id,
      headimgUrl,
      nickName,
      cutPrice: (totalCutBy(at + 1) - totalCutBy(at)).toFixed(2),
      createTime: timeDaysAgo(started, 0.1 + 0.2 * at),
    }))
    return { bargain, cuts }
  })
}

/** Endpoints for the group purchases and bargains that customers have started. */
export const customerGroupBuyAndBargainEndpoints: EndpointGroup = (api, store) => {
  const groups = sampleGrouponGroups(store)
  api.get('/mall/grouponuser/page', ({ query }) => paginate(groups, query))

  const samples = sampleBargains(store)
  const bargains = samples.map(({ bargain }) => bargain)
  const cuts = samples.flatMap(({ cuts }) => cuts)
  // The name is taken out of the query and matched as part of the bargain's name. Without a name,
  // the empty default matches all bargains.
  api.get('/mall/bargainuser/page', ({ query: { name = '', ...query } }) =>
    paginate(
      bargains.filter(({ bargainInfo }) => bargainInfo.name.includes(name)),
      query,
    ),
  )
  api.get('/mall/bargaincut/page', ({ query }) => paginate(cuts, query))
}
