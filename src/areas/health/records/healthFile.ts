import type { Code, Switch } from '@/common/codes'
import type { MergeRules } from '@/common/merge'

/** 1 text, 2 number, 3 one choice, 4 several choices, 5 date, 6 pictures, 7 a list of texts, 8 groups of texts. */
export type FieldType = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8

export interface FileField {
  name: string
  /** Tells it from the others of its section. */
  code?: string | null
  type: FieldType
  /** The choices: JSON text of records with `value`. */
  enums?: unknown
  /** The answer. `answers.ts` knows the ways in which it is written. */
  value?: unknown
  necessary?: Switch
  /** So many pictures at most. */
  maxNumber?: Code | null
}

export interface FileCombo {
  name: string
  fileFields?: FileField[] | null
  /** The shop may fill it in. */
  shopperFill?: Switch
}

export interface HealthFileTemplate {
  templateName: string
  templateCode: string
  fileCombos?: FileCombo[] | null
}

/** What is known about the health of a person. */
export interface HealthFile {
  id: string
  /** The consumer account that it belongs to. */
  userId?: string | null
  /** That of whoever keeps the file. */
  nickname?: string | null
  realName?: string | null
  fileName?: string | null
  shopId?: string | null
  /** 1 male, 2 female. */
  sex?: Code | null
  age?: Code | null
  phone?: string | null
  /** As in "1990-05-12". */
  birthday?: string | null
  /** In cm, and in kg. */
  height?: Code | null
  weight?: Code | null
  avatar?: string | null
  remark?: string | null
  /** 1 if it is about the account's holder. */
  self?: Switch
  templateCode?: string | null
  fileCombos?: FileCombo[] | null
}

/** What the back end knows beside it about a customer whom a shop cares for. */
export interface HealthFileDetail extends HealthFile {
  shopName?: string | null
  /** The member name, in lists. */
  vipName?: string | null
  /** How much of the profile is known, in tenths. */
  completion?: Code | null
  saleNickname?: string | null
  serviceNickname?: string | null
  userTags?: { name: string }[] | null
  likesAndTaboos?: { serviceStage: string; likes?: string | null; taboo?: string | null }[] | null
  /** What to mind in the care, and what to offer beside it. */
  serviceOperation?: string | null
  serviceInventory?: string | null
  updateTime?: string | null
  BMI?: Code | null
  birthdayCity?: string | null
  origin?: string | null
  face?: string | null
  body?: string | null
  style?: string | null
}

/** Enough to know a number by, not to call it. */
export const maskedPhone = (phone: string | null | undefined): string =>
  phone ? `${phone.slice(0, 3)}****${phone.slice(7)}` : ''

/** Full years by today, as in "1990-05-12"; 0 without a birthday. */
export function ageInYears(birthday: string | null | undefined, today = new Date()): number {
  const [year, month = 1, day = 1] = (birthday ?? '').split(/\D+/).map(Number)
  if (!year) return 0
  const isAhead = today.getMonth() + 1 < month || (today.getMonth() + 1 === month && today.getDate() < day)
  return today.getFullYear() - year - Number(isAhead)
}

/** A file that a colleague has changed meanwhile is matched by its sections and their fields. */
export const fileMergeRules: MergeRules = { keyOf: ({ code, name }) => code || name }
