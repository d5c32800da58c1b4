import { isUnsignedNumberOrEmpty, isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'

/** Delivery price for distances from `start` to `end` kilometres. */
export interface DistancePriceBand {
  start: Code
  end: Code
  freight: Code
}

/** Rules for calculating the delivery fee of goods. */
export interface FreightTemplate {
  id: string
  name: string
  /** 1: the customer pays by quantity, 2: the shop pays, 3: a rider delivers and the customer pays by distance. */
  type: Code
  /** Unit of the quantities in type 1. 1: pieces, 2: kilograms, 3: cubic metres. */
  chargeType?: Code
  /**
   * Prices by quantity: the first `firstNum` units cost `firstFreight`, and every further `continueNum` units cost
   * `continueFreight`. In type 3, the units are kilometres.
   */
  firstNum?: Code | null
  firstFreight?: Code | null
  continueNum?: Code | null
  continueFreight?: Code | null
  step?: DistancePriceBand[] | null
  /** Whether regions have their own prices. */
  isarea?: Code | boolean
  /** 1: default template of the shop. Only one template can be the default. */
  defaultFlag?: Code
  sort?: Code | null
  shopId?: string
}

/** Data of the freight template form. A new template has no id yet. */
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

/**
 * Rules for merging the user's changes with changes that others have saved in the meantime. The fields that determine the delivery
 * fee are merged as a unit.
 */
export const freightTemplateMergeRules: MergeRules = {
  together: [['type', 'chargeType', 'firstNum', 'firstFreight', 'continueNum', 'continueFreight', 'step']],
}

const alwaysRequired = { name: '请填写模板名称', sort: '请输入排序字段' }
const requiredByQuantity = {
  firstNum: '请填写首件、首体积、首重量',
  firstFreight: '请填写首运费',
  continueNum: '请填写续件、续体积、续重量',
  continueFreight: '请填写续运费',
}

const requiredByDistance = { firstNum: '请输入起步距离', firstFreight: '请输入起步价' }

/** Name of a field that is required in at least one type of freight template. */
type CheckedField = keyof typeof alwaysRequired | keyof typeof requiredByQuantity

/** Returns an error text for each field that is missing or invalid. */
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
  const isRight = (field: string) => (field.endsWith('Freight') ? isMoneyOrEmpty : isUnsignedNumberOrEmpty)
  const wrong = Object.keys(requiredByQuantity)
    .filter((field) => !is(type, 2) && !isRight(field)(template[field as CheckedField]))
    .map((field) => [field, '运费模板中的数值不正确'])
  const { continueNum, continueFreight } = template
  const isEndless = is(type, 1) && Number(continueNum) === 0 && Number(continueFreight) > 0
  if (isEndless && !isEmpty(continueNum)) wrong.push(['continueNum', '续件、续体积、续重量应大于0'])
  const refused = isRider && distanceBandsProblem(step)
  return { ...Object.fromEntries([...empty, ...wrong]), ...(refused && { step: refused }) }
}

/** Returns an error text if a price band is incomplete or invalid, e.g. if it ends before it starts. */
function distanceBandsProblem(steps: readonly DistancePriceBand[]): string | undefined {
  for (const { start, end, freight } of steps) {
    if (isEmpty(end)) return '请输入距离'
    if (isEmpty(freight)) return '请输入运费'
    if (!isUnsignedNumberOrEmpty(end) || Number(end) <= Number(start)) return `阶梯距离应大于${start}KM`
    if (!isMoneyOrEmpty(freight)) return '请输入正确的运费'
  }
}

type DistancePrices = Pick<FreightTemplateDraft, 'firstNum' | 'firstFreight' | 'step'>

/**
 * Returns a new price band that starts where the last one ends. If input is missing in the existing bands, returns an error text
 * instead.
 */
export function nextDistancePriceBand({
  firstNum,
  firstFreight,
  step,
}: DistancePrices): DistancePriceBand | string {
  if (isEmpty(firstNum)) return requiredByDistance.firstNum
  if (isEmpty(firstFreight)) return requiredByDistance.firstFreight
  return distanceBandsProblem(step) ?? { start: step.at(-1)?.end ?? firstNum, end: '', freight: '' }
}

/** Sets the start of each price band to the end of the band before it. The user only enters the ends. */
export function updateDistanceBandStarts({ firstNum, step }: DistancePrices): void {
  step.forEach((one, at) => (one.start = step[at - 1]?.end ?? firstNum ?? ''))
}
