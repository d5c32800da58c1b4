import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { copyOf } from '@/common/json'

/** Within `start` to `end` kilometres a delivery costs `freight`. */
export interface FreightStep {
  start: Code
  end: Code
  freight: Code
}

/** What a delivery costs the customer. */
export interface FreightTemplate {
  id: string
  name: string
  /** 1: the customer pays by quantity, 2: the shop pays, 3: a rider brings it, by distance. */
  type: Code
  /** What type 1 counts: 1 pieces, 2 kilograms, 3 cubic metres. */
  chargeType?: Code
  /** The first quantity with its price, and each further one; for a rider these are kilometres. */
  firstNum?: Code | null
  firstFreight?: Code | null
  continueNum?: Code | null
  continueFreight?: Code | null
  step?: FreightStep[] | null
  /** Whether regions have prices of their own. */
  isarea?: Code | boolean
  /** 1 for the one that new goods get. */
  defaultFlag?: Code
  sort?: Code | null
  shopId?: string
}

/** What the form holds; a new template has no id yet. */
export interface FreightDraft extends Omit<FreightTemplate, 'id'> {
  id?: string
  step: FreightStep[]
  isarea: boolean
  defaultFlag: 0 | 1
}

export const draftOf = (template?: FreightTemplate): FreightDraft => ({
  name: '',
  type: 1,
  chargeType: 1,
  ...template,
  step: copyOf(template?.step ?? []),
  isarea: isOn(template?.isarea),
  defaultFlag: isOn(template?.defaultFlag) ? 1 : 0,
})

const always = { name: '请填写模板名称', sort: '请输入排序字段' }
const byQuantity = {
  firstNum: '请填写首件、首体积、首重量',
  firstFreight: '请填写首运费',
  continueNum: '请填写续件、续体积、续重量',
  continueFreight: '请填写续运费',
}

/** Fields that must be filled. */
type CheckedField = keyof typeof always | keyof typeof byQuantity

/** What is still to be filled in, and how the user is told. */
export function missingIn(template: FreightDraft): Partial<Record<CheckedField, string>> {
  const asked = Object.entries({ ...always, ...(is(template.type, 1) && byQuantity) })
  return Object.fromEntries(asked.filter(([field]) => isEmpty(template[field as CheckedField])))
}

type Distances = Pick<FreightDraft, 'firstNum' | 'firstFreight' | 'step'>

/** The step that follows those of a template, or what the user has to fill in before. */
export function stepAfter({ firstNum, firstFreight, step }: Distances): FreightStep | string {
  if (isEmpty(firstNum)) return '请输入起步距离'
  if (isEmpty(firstFreight)) return '请输入起步价'
  const last = step.at(-1)
  if (last && isEmpty(last.end)) return '请输入距离'
  if (last && isEmpty(last.freight)) return '请输入运费'
  return { start: last ? last.end : firstNum!, end: '', freight: '' }
}

/** Lets each step begin where the one before it ends: the user cannot type where it begins. */
export function joinSteps({ firstNum, step }: Distances): void {
  step.forEach((one, at) => (one.start = step[at - 1]?.end ?? firstNum ?? ''))
}
