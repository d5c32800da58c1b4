/*
 * Keeps the rules for earning points and the rewards for daily sign-ins in memory, starting from
 * sample data. Lists are read directly, while both ways of saving first require an administrator
 * and then check the numbers. The rules and sign-in days are created once for all shops.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Row, paginate, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, newId } from '../../framework/values.ts'
import type { User } from '../shared/session.ts'

interface PointsRule extends Row {
  pointsType: number
  status: number
  presentPoints: number
  repeatSeconds: number
  loopRule: number | null
}

interface SignDay {
  id?: string
  name: string
  posts: number
  sort: number
}

/**
 * Sample rules for earning points: [pointsType, status (0: off, 1: on), points, times per day]. Types that aren't listed have no
 * rule yet.
 */
const samples = [
  [0, 1, 100, 1],
  [7, 1, 0, 1],
  [8, 1, 200, 1],
  [9, 0, 50, 1],
  [10, 1, 5, 1],
  [12, 1, 1, 0],
  [13, 0, 10, 0],
  [14, 1, 20, 0],
  [15, 1, 300, 0],
  [17, 1, 5, 3],
  [18, 0, 1, 10],
  [20, 1, 2, 5],
] as const

/**
 * Accepts numbers and strings of digits, so "12" becomes 12, while "-1", "1.5" and an empty string
 * are refused. The limit `least` itself is allowed.
 */
const parseWholeNumber = (value: unknown, refusal: string, least = 0): number =>
  /^\d+$/.test(String(value)) && Number(value) >= least ? Number(value) : refuse(refusal)

const requireAdministrator = ({ type }: User) => type === '1' || refuse('没有权限修改积分规则')

/** Endpoints for rules that give customers points, e.g. for a purchase or a daily sign-in. */
export const pointsRuleEndpoints: EndpointGroup = (api, { settings }) => {
  const id = sampleIdGenerator('pointsconfig')
  const rules = createTable<PointsRule>(
    samples.map(([pointsType, status, presentPoints, repeatSeconds]) => ({
      id: id(),
      tenantId: settings.tenant_id,
      delFlag: '0',
      pointsType,
      status,
      presentPoints,
      repeatSeconds,
      loopRule: pointsType === 7 ? 1 : null,
    })),
    (rule) => ({
      ...rule,
      presentPoints: parseWholeNumber(rule.presentPoints, '奖励积分必须是整数'),
      repeatSeconds: parseWholeNumber(rule.repeatSeconds, '重复次数必须是整数'),
    }),
  )
  api.get('/mall/pointsconfig/list', () => rules.rows)
  api.put<PointsRule>('/mall/pointsconfig', ({ user, body }) => {
    requireAdministrator(user)
    // The app also sends display names, which aren't stored.
    const rule = { ...body, name: undefined, countName: undefined }
    // The type identifies the rule, not the id that was sent. Saving type 9 changes its stored
    // rule, while a type without a rule, such as 11, adds one.
    const stored = rules.rows.find(({ pointsType }) => pointsType === Number(rule.pointsType))
    return stored ? rules.change({ ...rule, id: stored.id }) : rules.add(rule)
  })

  let days: SignDay[] = [5, 10, 15, 20, 30].map((posts, at) => ({
    id: newId(),
    name: `第${at + 1}天`,
    posts,
    sort: at + 1,
  }))
  api.get('/mall/signconfig/page', ({ query }) => paginate(days, query))
  // Replaces the whole list, so days that aren't sent disappear. If one day is refused, the
  // assignment never happens and the old list stays.
  api.post<{ signConfigs: SignDay[] }>('/mall/signconfig/bathSave', ({ user, body: { signConfigs } }) => {
    requireAdministrator(user)
    if (signConfigs.length > 7) refuse('最多设置7天')
    days = signConfigs.map((day) => ({
      ...day,
      id: day.id ?? newId(),
      posts: parseWholeNumber(day.posts, `${day.name}的积分必须是大于0的整数`, 1),
    }))
    return true
  })
}
