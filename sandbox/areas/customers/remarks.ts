import type { Part } from '../../app.ts'
import { paged, table } from '../../frame/rows.ts'
import { daysAgo, idsOf, pick } from '../../frame/values.ts'

const texts = ['下午三点后在家，送货前请先打电话', '对花生过敏，推荐点心时注意', '想办企业福利卡，月底再联系']

/** What staff have noted about customers. */
export const remarks: Part = (api, { customers }) => {
  const id = idsOf('userremark')
  const remarks = table(
    customers.rows
      .filter((_, place) => place % 2 === 0)
      .map((customer, place) => ({
        id: id(),
        userId: customer.id,
        remark: pick(texts, place),
        picUrls: [],
        remarkUserName: '陈思思',
        createTime: daysAgo(place + 1, 0.4),
        updateTime: daysAgo(place + 1, 0.4),
      })),
  )
  api.get('/mall/userRemark/page', ({ query }) => paged(remarks.rows, { descs: 'create_time', ...query }))
}
