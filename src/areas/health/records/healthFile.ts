import type { Code, Switch } from '@/common/codes'
import type { MergeRules } from '@/common/merge'

/** 1: text, 2: number, 3: single choice, 4: multiple choice, 5: date, 6: pictures, 7: list of texts, 8: groups of texts. */
export type FieldType = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8

export interface FileField {
  name: string
  /** Identifies the field within its section. */
  code?: string | null
  type: FieldType
  /** JSON text with the options of a choice field. Each option is an object with a `value`. */
  enums?: unknown
  /** Stored answer. `answers.ts` describes the different formats. */
  value?: unknown
  necessary?: Switch
  /** Maximum number of pictures. */
  maxNumber?: Code | null
}

export interface FileCombo {
  name: string
  fileFields?: FileField[] | null
  /** Whether a school can fill in the section. */
  shopperFill?: Switch
}

export interface HealthFileTemplate {
  templateName: string
  templateCode: string
  fileCombos?: FileCombo[] | null
}

export interface HealthFile {
  id: string
  /**
   * Id of the consumer account to which the file belongs. Several people can share an account, e.g. a mother and her children.
   */
  userId?: string | null
  /** Nickname of the user who manages the file. */
  nickname?: string | null
  realName?: string | null
  fileName?: string | null
  shopId?: string | null
  /** 1: male, 2: female. */
  sex?: Code | null
  age?: Code | null
  phone?: string | null
  /** Date in the form "1990-05-12". */
  birthday?: string | null
  /** Height in cm. `weight` is in kg. */
  height?: Code | null
  weight?: Code | null
  avatar?: string | null
  remark?: string | null
  /** Whether the file is about the user who manages it. */
  self?: Switch
  templateCode?: string | null
  fileCombos?: FileCombo[] | null
}

/** A health file with additional information about a customer of the shop. */
export interface HealthFileDetail extends HealthFile {
  shopName?: string | null
  /** Name of the consumer account to which the file belongs. Only available in lists. */
  vipName?: string | null
  /** How much of the profile is filled in, from 0 (empty) to 10 (complete). */
  completion?: Code | null
  saleNickname?: string | null
  serviceNickname?: string | null
  userTags?: { name: string }[] | null
  likesAndTaboos?: { serviceStage: string; likes?: string | null; taboo?: string | null }[] | null
  /** Instructions for treating the customer. `serviceInventory` contains additional services. */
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

/** Hides the middle digits of a phone number, e.g. "138****0001". */
export const maskedPhone = (phone: string | null | undefined): string =>
  phone ? `${phone.slice(0, 3)}****${phone.slice(7)}` : ''

/** Returns the age in full years for a birthday such as "1990-05-12". Returns 0 if the birthday is missing. */
export function ageInYears(birthday: string | null | undefined, today = new Date()): number {
  const [year, month = 1, day = 1] = (birthday ?? '').split(/\D+/).map(Number)
  if (!year) return 0
  const isAhead = today.getMonth() + 1 < month || (today.getMonth() + 1 === month && today.getDate() < day)
  return today.getFullYear() - year - Number(isAhead)
}

/** When a colleague's changes are merged, sections and fields are matched by their code or name. */
export const healthFieldMergeRules: MergeRules = { keyOf: ({ code, name }) => code || name }
