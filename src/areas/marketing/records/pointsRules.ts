import { isPositiveWholeNumber, isWholeNumber } from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { t } from '@/locales'
import type { MessageKey } from '@/locales'

/** A rule for giving customers points, e.g. for a purchase. Fields that the app doesn't know are sent back unchanged. */
export interface PointsRule {
  pointsType: Code
  status: Switch
  presentPoints?: Code | null
  /** How many times per day customers can get the points, despite the field's name. Not used by types with a fixed limit. */
  repeatSeconds?: Code | null
  /**
   * Reward for customers who continue to sign in after the last day for which a reward is set. 1: the reward of the last day
   * again, 2: all rewards again, starting with the first day.
   */
  loopRule?: Code | null
}

/** Reward for one of the days on which a customer signs in, e.g. the third day. */
export interface SignInDay {
  name: string
  /** Number of points that customers get on this day. */
  posts?: Code | null
  sort: number
}

interface PointsKind {
  name: MessageKey
  /** Text that says how often customers can get the points, e.g. "once a day". Missing if the shop sets the limit. */
  count?: MessageKey
}

const signInType = 7
export const isSignInRule = ({ pointsType }: PointsRule): boolean => is(pointsType, signInType)

const once = 'integralConfig.ONEsecond'
const daily = 'integralConfig.second-day'
const unlimited = 'integralConfig.unlimited'

const pointsKinds = new Map<number, PointsKind>([
  [0, { name: 'integralConfig.register', count: once }],
  [signInType, { name: 'integralConfig.signIn', count: daily }],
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

export function pointsRuleTexts({ pointsType }: PointsRule): {
  countName?: string | undefined
  name: string
} {
  const { name, count } = pointsKinds.get(Number(pointsType))!
  return { name: t(name), ...(count && { countName: t(count) }) }
}

const newPointsRules = (): PointsRule[] =>
  [...pointsKinds.keys()].map((pointsType) => ({ pointsType, status: 0, presentPoints: 0, repeatSeconds: 0 }))

/** Returns one rule of each type. If no rule of a type is stored, uses the rule from `fallback`. */
export function fillInPointsRules(stored: readonly PointsRule[], fallback = newPointsRules()): PointsRule[] {
  const byType = new Map(stored.map((rule) => [String(rule.pointsType), rule]))
  return fallback.map((rule) => ({ ...rule, ...byType.get(String(rule.pointsType)) }))
}

/** Converts a rule for the back end. The request also contains the names that the app shows. */
export const toPointsRulePayload = (rule: PointsRule): PointsRule & { name: string; countName?: string } => ({
  ...rule,
  ...pointsRuleTexts(rule),
  status: Number(isOn(rule.status)),
})

export const maxSignInDays = 7

export function addSignInDay(days: readonly SignInDay[]): SignInDay[] {
  const sort = days.length + 1
  return [...days, { name: `第${sort}天`, posts: '', sort }]
}

/** Whether the points for signing in on a day are missing or invalid. */
export const isSignInDayWithoutRewardPoints = ({ posts: points }: SignInDay): boolean =>
  !isPositiveWholeNumber(points)

export const validatePointsRule = (rule: PointsRule): FieldErrors => ({
  presentPoints: !isWholeNumber(rule.presentPoints) && '请输入积分',
  repeatSeconds: !pointsRuleTexts(rule).countName && !isWholeNumber(rule.repeatSeconds) && '请输入重复次数',
})
