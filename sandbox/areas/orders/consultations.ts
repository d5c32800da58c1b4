/*
 * Serves bought consultations and the questions asked in them. The consultations are built once,
 * when the endpoints are registered, and live only in a local array. Their questions and answers
 * go into the shared `posts` and `postComments` tables, linked by `order_id`. The app therefore
 * pages through the array first and then looks up the post ids of a single order.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'

/** Sample topics of consultations: `[title, first question]` */
const topics = [
  [
    '皮肤护理咨询',
    '最近换季脸上起皮，颧骨两边发红，用了补水面膜还是干。平时该怎么护理？需要停用现在的产品吗？',
  ],
  ['发质养护咨询', '三个月前烫过一次，现在发尾分叉，一梳就断，是剪掉还是先做护理？'],
  ['美甲咨询', '指甲比较薄，做完甲油胶总是翘边，有没有适合的做法？'],
] as const
const followUpQuestions = ['按您说的做了一周，好多了！还要继续多久？', '补两张今天拍的照片，麻烦再看一下。']
const answers = ['先停用去角质类产品，早晚各敷一次保湿霜，一周后再拍照给我看看。', '可以继续，再坚持两周。']
const pictures = [[], ['cream', 'lotus'], ['polish']].map((names) => names.map(samplePicturePath))

/** Builds sample consultations that customers have bought from technicians. */
function sampleConsultations({ customers, users }: Store) {
  const id = sampleIdGenerator('serviceorder')
  // All sample consultations belong to the first two technicians.
  const technicians = users.rows.filter((user) => ['3', '9'].includes(user.type)).slice(0, 2)
  // Customers only determine the number of consultations, 26 at most; their data isn't used. Every
  // fifth consultation has an empty avatar, so that this case occurs in the list too.
  return customers.rows.slice(0, 26).map((_, index) => {
    const technician = pickCyclic(technicians, index)
    return {
      id: id(),
      order_id: id(),
      technician_user_id: technician.id,
      avatar: index % 5 === 4 ? '' : technician.avatar,
      name: `${technician.nickName} · ${pickCyclic(topics, index)[0]}`,
      price: pickCyclic([9.9, 29, 99], index),
      created_at: timeDaysAgo(index, pseudoRandom(index, 50) / 50),
    }
  })
}

export const consultationEndpoints: EndpointGroup = (api, store) => {
  const consultations = sampleConsultations(store)
  api.script<Query>('appoint.serviceOrderList', ({ fields }) => {
    const { records, total } = paginate(consultations, fields)
    return { list: records, count: total }
  })

  /** Adds sample questions and answers to a consultation, latest first. Some consultations have no questions yet. */
  const ask = (order_id: string, user_id: string, n: number) =>
    Array.from({ length: (n + 2) % 4 }, (_, at) => {
      // The list runs from latest to oldest, so the opening question is the last element. With n =
      // 1 there are (1 + 2) % 4 = 3 posts, and the one at index 2 opens the consultation.
      const first = at === ((n + 2) % 4) - 1
      const post = store.posts.add({
        user_id,
        order_id,
        user_name: '',
        headimg_url: '',
        title: '',
        content: first ? pickCyclic(topics, n)[1] : pickCyclic(followUpQuestions, at),
        imgs: pickCyclic(pictures, n + at + 1),
        video: [],
        category_ids: [],
        topic_ids: [],
        // Questions are stored as posts. Posts with status 0 are only visible to the customer and the technician.
        status: 0,
        created_at: timeDaysAgo(n + at, 0.5),
      })
      // The latest question, at index 0, stays unanswered. A consultation with a single question
      // therefore has no answer at all.
      if (at)
        store.postComments.add({
          dynamic_id: post.id,
          user_id,
          comment: pickCyclic(answers, at + 1),
          created_at: timeDaysAgo(n + at, 0.9),
        })
    })
  consultations.forEach((one, n) => ask(one.order_id, one.technician_user_id, n))
  // The numbering continues after the consultations, so the pattern of question counts carries on.
  // After 26 consultations, the first order has n = 26 and gets (26 + 2) % 4 = 0 questions.
  store.orders.rows
    .filter(({ orderType }) => orderType === 4)
    .forEach((one, n) => ask(one.id, one.userId, consultations.length + n))

  // An order without questions gets an empty list, not a refusal.
  api.script<Query>('community.getOrderDynamicIds', ({ fields: { order_id } }) => ({
    dynamic_ids: store.posts.rows
      .filter((post) => post.order_id === (order_id || refuse('缺少订单编号')))
      .map(({ id }) => ({ dynamic_id: id })),
  }))
}
