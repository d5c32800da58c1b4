import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { type Query, paged } from '../../frame/rows.ts'
import { daysAgo, idsOf, newId, pick, picture, spread, timeText } from '../../frame/values.ts'
import type { Store } from '../../store.ts'

/** What technicians are asked about, with some of the questions. */
const topics = [
  [
    '皮肤护理咨询',
    '最近换季脸上起皮，颧骨两边发红，用了补水面膜还是干。平时该怎么护理？需要停用现在的产品吗？',
  ],
  ['发质养护咨询', '三个月前烫过一次，现在发尾分叉，一梳就断，是剪掉还是先做护理？'],
  ['美甲咨询', '指甲比较薄，做完甲油胶总是翘边，有没有适合的做法？'],
] as const
const further = ['按您说的做了一周，好多了！还要继续多久？', '补两张今天拍的照片，麻烦再看一下。']
const answers = ['先停用去角质类产品，早晚各敷一次保湿霜，一周后再拍照给我看看。', '可以继续，再坚持两周。']
const pictures = [[], ['cream', 'lotus'], ['polish']].map((names) => names.map(picture))

/** Questions that customers have paid technicians for. */
function sampleConsultations({ customers, users }: Store) {
  const id = idsOf('serviceorder')
  // All ask the two who have been there longest.
  const technicians = users.rows.filter((user) => ['3', '9'].includes(user.type)).slice(0, 2)
  return customers.rows.slice(0, 26).map((_, index) => {
    const technician = pick(technicians, index)
    return {
      id: id(),
      order_id: id(),
      technician_user_id: technician.id,
      avatar: index % 5 === 4 ? '' : technician.avatar,
      name: `${technician.nickName} · ${pick(topics, index)[0]}`,
      price: pick([9.9, 29, 99], index),
      created_at: daysAgo(index, spread(index, 50) / 50),
    }
  })
}

interface Post {
  dynamic_id: string
  order_id: string
  created_at: string
  content: string
  imgs: string[]
  comment: { comment_id: string; comment: string; created_at: string }[]
}

export const consultations: Part = (api, store) => {
  const consultations = sampleConsultations(store)
  api.script<Query>('appoint.serviceOrderList', ({ fields }) => {
    const { records, total } = paged(consultations, fields)
    return { list: records, count: total }
  })

  const id = idsOf('dynamic')
  /** The newest first. Some customers have paid and not asked yet. */
  const postsOn = (order_id: string, n: number): Post[] =>
    Array.from({ length: (n + 2) % 4 }, (_, at, first = at === ((n + 2) % 4) - 1) => ({
      dynamic_id: id(),
      order_id,
      created_at: daysAgo(n + at, 0.5),
      content: first ? pick(topics, n)[1] : pick(further, at),
      imgs: pick(pictures, n + at + 1),
      comment: at
        ? [{ comment_id: id(), comment: pick(answers, at + 1), created_at: daysAgo(n + at, 0.9) }]
        : [],
    }))
  const ofShops = store.orders.rows.filter(({ orderType }) => orderType === 4)
  const posts = [...consultations.map((one) => one.order_id), ...ofShops.map((one) => one.id)].flatMap(
    postsOn,
  )

  api.script<Query>('community.getOrderDynamicIds', ({ fields: { order_id } }) => ({
    dynamic_ids: posts
      .filter((post) => post.order_id === (order_id || refuse('缺少订单编号')))
      .map(({ dynamic_id }) => ({ dynamic_id })),
  }))
  api.script<Query>('community.getCommunityDynamicList', ({ fields: { condition = '{}' } }) => {
    const { dynamic_id } = JSON.parse(condition) as { dynamic_id?: string[] }
    return { list: posts.filter((post) => dynamic_id?.includes(post.dynamic_id)) }
  })
  api.script<Query>('community.addCommunityComment', ({ user, fields }) => {
    if (!user) refuse('请先登录')
    const { dynamic_id, comment } = JSON.parse(fields.comment ?? '{}') as Record<string, string>
    const post = posts.find((one) => one.dynamic_id === dynamic_id) ?? refuse('该提问已删除')
    post.comment.push({
      comment_id: newId(),
      comment: comment || refuse('请填写回复内容'),
      created_at: timeText(),
    })
  })
}
