import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate, filterAndSort } from '../../framework/createTable.ts'
import { sampleIdGenerator, pickCyclic, samplePicturePath } from '../../framework/values.ts'

const categoryId = sampleIdGenerator('expertcate')
const categories = ['家电维修', '水电安装', '家政保洁'].map((name) => ({ id: categoryId(), name }))

const words = ['从业十五年，擅长空调、冰箱的疑难故障，可远程指导拆装。', '电路改造与漏水检测，持高级电工证。']

/** Sample experts. The first category has 25 experts, so that their list has three pages. */
const experts = Array.from({ length: 31 }, (_, index) => ({
  cate_id: categories[index < 25 ? 0 : 1]!.id,
  pic_url: samplePicturePath(`face-${(index % 6) + 1}`),
  name: `${pickCyclic([...'沈顾陆周吴郑钱孙冯褚'], index)}${pickCyclic(['工', '师傅', '老师'], index)}`,
  online: index % 3 ? 1 : 0,
  description: pickCyclic(words, index),
  phone_mob: `139${62100000 + 7919 * index}`,
}))

/** Endpoints for the people that a service worker has invited, and for the experts that workers can call. */
export const inviteeAndExpertListEndpoints: EndpointGroup = (api, { invitations }) => {
  api.script<Fields>('OrderMatching.worker_GetShareAccount', ({ fields: { worker_id } }) =>
    filterAndSort(
      invitations.rows.filter((one) => one.worker_id === worker_id),
      { descs: 'create_time' },
    ),
  )

  const toListReply = (rows: object[], fields: Fields) => ({ list: paginate(rows, fields).records })
  api.script<Fields>('OrderMatching.worker_ExpertTeamCateList', ({ fields: { page, limit } }) =>
    toListReply(categories, { page, limit }),
  )
  api.script<Fields>('OrderMatching.worker_ExpertTeamList', ({ fields: { cate_id, page, limit } }) =>
    toListReply(experts, { cate_id, page, limit }),
  )
}
