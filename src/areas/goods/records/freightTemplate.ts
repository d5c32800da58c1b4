import { isNumericOrEmpty, isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'

/** Within `start` to `end` kilometres a delivery costs `freight`. */
export interface DistancePriceBand {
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
  step?: DistancePriceBand[] | null
  /** Whether regions have prices of their own. */
  isarea?: Code | boolean
  /** 1 for the one that new goods get. */
  defaultFlag?: Code
  sort?: Code | null
  shopId?: string
}

/** What the form holds; a new template has no id yet. */
export interface FreightTemplateDraft extends Omit<FreightTemplate, 'id'> {
  id?: string
  step: DistancePriceBand[]
  isarea: boolean
  defaultFlag: 0 | 1
}

export const toFreightTemplateDraft = (template?: Partial<FreightTemplate>): FreightTemplateDraft => ({
  name: '',
  type: 1,
  chargeType: 1,
  ...template,
  step: deepCopy(template?.step ?? []),
  isarea: isOn(template?.isarea),
  defaultFlag: isOn(template?.defaultFlag) ? 1 : 0,
})

/** The first step begins where the first distance ends. */
export const freightTemplateMergeRules: MergeRules = { together: [['firstNum', 'step']] }

const alwaysRequired = { name: '请填写模板名称', sort: '请输入排序字段' }
const requiredByQuantity = {
  firstNum: '请填写首件、首体积、首重量',
  firstFreight: '请填写首运费',
  continueNum: '请填写续件、续体积、续重量',
  continueFreight: '请填写续运费',
}

const requiredByDistance = { firstNum: '请输入起步距离', firstFreight: '请输入起步价' }

/** Fields that must be filled. */
type CheckedField = keyof typeof alwaysRequired | keyof typeof requiredByQuantity

/** Why a template is refused, by field, and how the user is told. */
export function validateFreightTemplate(
  template: FreightTemplateDraft,
): Partial<Record<CheckedField | 'step', string>> {
  const { type, step } = template
  const isRider = is(type, 3)
  const empty = Object.entries({
    ...alwaysRequired,
    ...(is(type, 1) && requiredByQuantity),
    ...(isRider && requiredByDistance),
  }).filter(([field]) => isEmpty(template[field as CheckedField]))
  const isRight = (field: string) => (field.endsWith('Freight') ? isMoneyOrEmpty : isNumericOrEmpty)
  const wrong = Object.keys(requiredByQuantity)
    .filter((field) => !is(type, 2) && !isRight(field)(template[field as CheckedField]))
    .map((field) => [field, '运费模板中的数值不正确'])
  const { continueNum, continueFreight } = template
  const isEndless = is(type, 1) && Number(continueNum) === 0 && Number(continueFreight) > 0
  if (isEndless && !isEmpty(continueNum)) wrong.push(['continueNum', '续件、续体积、续重量应大于0'])
  const refused = isRider && distanceBandsProblem(step)
  return { ...Object.fromEntries([...empty, ...wrong]), ...(refused && { step: refused }) }
}

/** Returns an error text unless each price band has a price and ends after the band before it. */
function distanceBandsProblem(steps: readonly DistancePriceBand[]): string | undefined {
  for (const { start, end, freight } of steps) {
    if (isEmpty(end)) return '请输入距离'
    if (isEmpty(freight)) return '请输入运费'
    if (!isNumericOrEmpty(end) || Number(end) <= Number(start)) return `阶梯距离应大于${start}KM`
    if (!isMoneyOrEmpty(freight)) return '请输入正确的运费'
  }
}

type DistancePrices = Pick<FreightTemplateDraft, 'firstNum' | 'firstFreight' | 'step'>

/** Returns the price band to add after the existing ones, or a text that says what the user must fill in first. */
export function nextDistancePriceBand({
  firstNum,
  firstFreight,
  step,
}: DistancePrices): DistancePriceBand | string {
  if (isEmpty(firstNum)) return requiredByDistance.firstNum
  if (isEmpty(firstFreight)) return requiredByDistance.firstFreight
  return distanceBandsProblem(step) ?? { start: step.at(-1)?.end ?? firstNum, end: '', freight: '' }
}

/** Starts each price band where the band before it ends, as the user can only type the ends. */
export function updateDistanceBandStarts({ firstNum, step }: DistancePrices): void {
  step.forEach((one, at) => (one.start = step[at - 1]?.end ?? firstNum ?? ''))
}
