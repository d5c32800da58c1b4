/*
 * Manages the dates and hours of flash sales, with four sample halls per seller. New halls need a
 * shop, a valid time that hasn't passed and a free slot in that shop. Changes go to the stored
 * hall by id.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Row, paginate, filterAndSort, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, timeText } from '../../framework/values.ts'

interface SeckillHall extends Row {
  shopId: string
  /** Date of the flash sales, e.g. "2026-12-24". */
  hallDate: string
  /** Hour at which the sale starts, e.g. "09". */
  hallTime: string
  enable: 0 | 1
  listSeckillInfo?: { id: string }[]
}

const samples = [
  { days: -2, hallTime: '10', enable: 0 },
  { days: 1, hallTime: '10', enable: 1 },
  { days: 1, hallTime: '20', enable: 1 },
  { days: 5, hallTime: '09', enable: 0 },
] as const

const dayFromNow = (days: number) => timeText(Date.now() + days * 86_400_000).slice(0, 10)

function checkHallTime({ hallDate, hallTime }: SeckillHall) {
  if (!/^\d{4}-\d\d-\d\d \d\d$/.test(`${hallDate} ${hallTime}`)) refuse('请选择会场时间')
  // Text comparison works because all parts have a fixed width. Only the hour counts: at 09:30, a
  // hall at "09" on the same day still passes, but "08" is refused.
  if (`${hallDate} ${hallTime}` < timeText().slice(0, 13)) refuse('会场时间已过')
}

/** Endpoints for the dates and hours at which a shop's flash sales start. */
export const seckillHallEndpoints: EndpointGroup = (api, { sellers }) => {
  const id = sampleIdGenerator('seckillhall')
  const halls = createTable<SeckillHall>(
    sellers.flatMap(({ id: shopId }) =>
      samples.map(({ days, ...sample }, place) => ({
        ...sample,
        id: id(),
        shopId,
        hallDate: dayFromNow(days),
        createTime: timeDaysAgo(10 - place, 0.5),
      })),
    ),
  )

  api.get('/mall/seckillhall/page', ({ query, shopId }) =>
    paginate(filterAndSort(halls.rows, { shopId }), query),
  )
  api.post<SeckillHall>('/mall/seckillhall', ({ body, shopId }) => {
    if (!shopId) refuse('请先选择店铺')
    checkHallTime(body)
    const { hallDate, hallTime } = body
    if (filterAndSort(halls.rows, { shopId, hallDate, hallTime }).length) refuse('该时间已有会场')
    // The shop of the request comes last, so it overrides a `shopId` in the body.
    halls.add({ ...body, shopId })
  })
  api.put<SeckillHall>('/mall/seckillhall', ({ body }) => {
    // Checks the stored date and hour, so a request can enable a hall with just its id. Disabling
    // works for past halls too.
    if (body.enable) checkHallTime(halls.get(body.id))
    halls.change(body)
  })
}
