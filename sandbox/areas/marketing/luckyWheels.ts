import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { sampleIdGenerator, samplePicturePath, timeText } from '../../framework/values.ts'

/** Sample lucky wheels: [name, picture, first day, last day, participants, winners]. Days are relative to today. */
const samples = [
  ['元旦幸运大转盘', 'wheel-red', 8, 12, 0, 0],
  ['冬至暖心抽奖', 'wheel-green', -2, 5, 326, 58],
  ['会员日大转盘 每日三次机会 好礼转不停', 'wheel-red', -10, 20, 1208, 214],
  ['双十二返场抽奖', 'wheel-green', -14, -10, 2417, 460],
  ['周年庆幸运大转盘', 'wheel-red', -50, -43, 5120, 888],
  ['国庆七天乐', 'wheel-green', -84, -77, 3306, 702],
  ['中秋团圆转盘', 'wheel-red', -92, -90, 987, 120],
] as const

const DAY = 24 * 60 * 60 * 1000
const startOfToday = () => new Date().setHours(0, 0, 0, 0)

const wheelStatusText = (begins: number, ends: number) =>
  begins > 0 ? '待开始' : ends < 0 ? '已结束' : '进行中'

/** Endpoints for lucky wheels, a game with prizes. Every shop has the same sample data. */
export const luckyWheelEndpoints: EndpointGroup = (api, { shops }) => {
  const id = sampleIdGenerator('raffle')
  const activities = shops.rows.flatMap((shop) =>
    samples.map(([name, image, begins, ends, partakeNum, prizeNum]) => ({
      id: id(),
      shopId: shop.id,
      name,
      imgUrl: samplePicturePath(image),
      beginTime: timeText(startOfToday() + begins * DAY),
      endTime: timeText(startOfToday() + (ends + 1) * DAY - 1000),
      status: wheelStatusText(begins, ends),
      partakeNum,
      prizeNum,
    })),
  )
  api.get('/mall/raffleActivityInfo/shop/page', ({ query }) => paginate(activities, query))
}
