import { isCount, isWhole } from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { mergeChanges } from '@/common/merge'
import type { Clash } from '@/common/merge'
import { t } from '@/locales'
import type { MessageKey } from '@/locales'

/** What brings a customer points. It goes back with all that the back end keeps in it. */
export interface PointsRule {
  pointsType: Code
  status: Switch
  presentPoints?: Code | null
  /** How many times a day, for the kinds without a fixed number. */
  repeatSeconds?: Code | null
  /** Of signing in, what follows the last day of the table: 1 its best day again, 2 the first day. */
  loopRule?: Code | null
}

/** A day of signing in. */
export interface SignDay {
  name: string
  posts?: Code | null
  sort: number
}

interface Kind {
  name: MessageKey
  /** How often it can be earned, where that is fixed. */
  count?: MessageKey
}

const signIn = 7
export const isSignIn = ({ pointsType }: PointsRule) => is(pointsType, signIn)

const once = 'integralConfig.ONEsecond'
const daily = 'integralConfig.second-day'
const unlimited = 'integralConfig.unlimited'

const kinds = new Map<number, Kind>([
  [0, { name: 'integralConfig.register', count: once }],
  [signIn, { name: 'integralConfig.signIn', count: daily }],
  [8, { name: 'integralConfig.birthday', count: 'integralConfig.yearly' }],
  [9, { name: 'integralConfig.completeInformation', count: once }],
  [10, { name: 'integralConfig.punchCard', count: daily }],
  [11, { name: 'integralConfig.realName', count: once }],
  [12, { name: 'integralConfig.Consumption', count: unlimited }],
  [13, { name: 'integralConfig.recharge', count: unlimited }],
  [14, { name: 'integralConfig.OrderRate', count: unlimited }],
  [15, { name: 'integralConfig.inviteNewcomers', count: unlimited }],
  [16, { name: 'integralConfig.Promotion', count: unlimited }],
  [17, { name: 'integralConfig.post' }],
  [18, { name: 'integralConfig.GetLikes' }],
  [19, { name: 'integralConfig.reply' }],
  [20, { name: 'integralConfig.ReadArticle' }],
  [21, { name: 'integralConfig.ShareApplets' }],
])

export function textsOf({ pointsType }: PointsRule) {
  const { name, count } = kinds.get(Number(pointsType))!
  return { name: t(name), ...(count && { countName: t(count) }) }
}

const unset = (): PointsRule[] =>
  [...kinds.keys()].map((pointsType) => ({ pointsType, status: 0, presentPoints: 0, repeatSeconds: 0 }))

/** Returns a rule of every kind: the stored one, else the one in `fallback`. */
export function rulesFrom(stored: readonly PointsRule[], fallback = unset()): PointsRule[] {
  const byType = new Map(stored.map((rule) => [String(rule.pointsType), rule]))
  return fallback.map((rule) => ({ ...rule, ...byType.get(String(rule.pointsType)) }))
}

export const ruleToSave = (rule: PointsRule): PointsRule => ({
  ...rule,
  ...textsOf(rule),
  status: Number(isOn(rule.status)),
})

export const mostDays = 7

export function withOneMore(days: readonly SignDay[]): SignDay[] {
  const sort = days.length + 1
  return [...days, { name: `第${sort}天`, posts: '', sort }]
}

/**
 * Returns the latest days with the changes that the user made to the days in `before`. If the user has added or removed days,
 * the number of edited days counts.
 */
export function mergeDays(
  before: readonly SignDay[],
  edited: readonly SignDay[],
  latest: readonly SignDay[],
  clashes?: Clash[],
): SignDay[] {
  const merge = (day: SignDay, at: number) =>
    mergeChanges<object>(before[at] ?? {}, day, latest[at] ?? day, {}, clashes) as SignDay
  const days = edited.map(merge)
  return edited.length === before.length
    ? [...days.slice(0, latest.length), ...latest.slice(days.length)]
    : days
}

/** A day without points would end the run. */
export const isUnset = ({ posts }: SignDay) => !isCount(posts)

/** Why a rule can't be saved, by field. */
export const missingIn = (rule: PointsRule) => ({
  presentPoints: !isWhole(rule.presentPoints) && '请输入积分',
  repeatSeconds: !textsOf(rule).countName && !isWhole(rule.repeatSeconds) && '请输入重复次数',
})
