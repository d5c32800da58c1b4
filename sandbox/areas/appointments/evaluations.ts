import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate, filterAndSort } from '../../framework/createTable.ts'
import { timeDaysAgo, pickCyclic, samplePicturePath } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

const opinions = [
  { stars: 5, comment: '手法很专业，会先问清楚情况再开始，做完整个人都轻松了。' },
  { stars: 4, comment: '准时，态度也好。' },
  { stars: 5, comment: '第二次来了，效果比上次还好，下次继续约。' },
  { stars: 4, comment: '环境干净，就是停车不太方便，讲解得很细致，孩子也愿意听。' },
  { stars: 3, comment: '' },
]

const shown = [samplePicturePath('lotus'), samplePicturePath('polish'), samplePicturePath('palette')]

/** Returns the reviews of a worker or a room, latest first: one for each completed appointment, and some older sample reviews. */
function listEvaluations({ appointments, customers, subjects }: Store, subjectId: string) {
  const served = appointments.rows
    .filter((one) => one.appoint_id === subjectId && one.status === 4)
    .map(({ id, user_avatar: avatar, user_name, write_off_time: updated_at = '' }) => ({
      id,
      avatar,
      user_name,
      updated_at,
    }))
  const place = subjects.rows.findIndex(({ id }) => id === subjectId)
  const before = customers.rows
    .slice(0, [12, 3, 25, 0][place % 4] ?? 0)
    .map(({ id, headimgUrl: avatar, nickName: user_name }, index) => ({
      id,
      avatar,
      user_name,
      updated_at: timeDaysAgo(12 + 5 * index, 0.8),
    }))
    // Removes sample reviews that are dated before the reviewed worker or room was added.
    .filter(({ updated_at }) => updated_at > (subjects.rows[place]?.createTime ?? ''))
  // Assigns sample texts to the reviews, starting with the oldest one. This way, existing reviews keep their text when a new
  // review is added.
  const said = filterAndSort([...served, ...before], { ascs: 'updated_at' }).map((one, index) => ({
    ...one,
    ...pickCyclic(opinions, index),
    /** Picture addresses, separated by semicolons. */
    picture: shown.slice(0, index % 4 === 1 ? 2 : index % 4 === 3 ? 1 : 0).join(';'),
  }))
  return said.reverse()
}

/** Returns the average number of stars with one decimal, or 0 without reviews. */
export function averageRating(store: Store, subjectId: string): number {
  const stars = listEvaluations(store, subjectId).map((one) => one.stars)
  return Math.round((10 * stars.reduce((sum, one) => sum + one, 0)) / (stars.length || 1)) / 10
}

export const bookableSubjectReviewEndpoints: EndpointGroup = (api, store) =>
  api.script<Fields & { appoint_id: string }>('Appoint.appointComment', ({ fields }) => {
    const { appoint_id, page, limit } = fields
    const { records, total } = paginate(listEvaluations(store, appoint_id), { page, limit })
    return { list: records, count: total, stars: averageRating(store, appoint_id) }
  })
