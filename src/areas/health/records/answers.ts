import { isEmpty, isOn } from '@/common/codes'
import { parseJsonWithLongIds } from '@/common/json'
import type { FieldType, FileCombo, FileField } from './healthFile'

/**
 * The answers in health files. Shops write a list as JSON text, people and schools join what was chosen by ",", and a picture
 * can stand there by its bare address: each reads what the others have written, and an answer that nobody touches stays as it
 * was stored.
 */
export type Writer = 'shop' | 'person' | 'school'

const toText = (value: unknown): string => (isEmpty(value) ? '' : String(value))
const toTexts = (list: readonly unknown[]) => list.map(toText).filter(Boolean)

/** Nothing if the value is no list. */
function parseList(value: unknown): unknown[] | undefined {
  if (typeof value !== 'string') return Array.isArray(value) ? value : undefined
  if (!/^\s*\[.*\]\s*$/s.test(value)) return undefined
  try {
    return parseJsonWithLongIds(value) as unknown[]
  } catch {
    return undefined
  }
}

const parseOptions = ({ enums }: FileField) =>
  (parseList(enums) ?? []).map((option) => Object(option) as { value?: unknown })

/** What there is to choose from. */
export const fieldOptions = (field: FileField): string[] =>
  toTexts(parseOptions(field).map(({ value }) => value))

function splitChoices(value: unknown, field: FileField): string[] {
  // A choice can have a comma of its own.
  const isOne = fieldOptions(field).includes(toText(value))
  return isOne ? [toText(value)] : toTexts(toText(value).split(','))
}

interface FieldKind {
  isList?: true
  /** The back end fills it in: no form has anything to enter it with. */
  isFixed?: true
  /** Reads what is no JSON text of a list. */
  parseText: (value: unknown, field: FileField) => string[]
}
const one = { parseText: (value: unknown) => toTexts([value]) }

const fieldKinds: Record<FieldType, FieldKind> = {
  1: one,
  2: one,
  3: { ...one, isList: true },
  4: { parseText: splitChoices, isList: true },
  5: one,
  6: { ...one, isList: true },
  7: { parseText: splitChoices, isList: true, isFixed: true },
  8: { ...one, isList: true, isFixed: true },
}

/** A kind that is not known here can still be read. */
const fieldKind = ({ type }: FileField): FieldKind =>
  fieldKinds[Number(type) as FieldType] ?? { ...one, isFixed: true }

/** What a field holds: one text, or as many as were chosen, uploaded or entered. Of a group its texts are joined. */
export function fieldAnswers(field: FileField, joinGroupsWith = '/'): string[] {
  const { isList, parseText } = fieldKind(field)
  const list = isList && parseList(field.value)
  if (list)
    return toTexts(list.map((entry) => (Array.isArray(entry) ? toTexts(entry).join(joinGroupsWith) : entry)))
  return parseText(field.value, field)
}

/** Whether whoever fills in the form must answer it. A new file may begin with what is known so far. */
export const isFieldRequired = (field: FileField, writer: Writer): boolean =>
  writer !== 'person' && isOn(field.necessary) && !fieldKind(field).isFixed

/** Joined, a choice with a comma of its own would read as two. */
const joinChoices = (choices: readonly string[]) =>
  choices.some((choice) => choice.includes(',')) ? JSON.stringify(choices) : choices.join()

/** What is stored of several answers. */
export function toFieldValue(writer: Writer, { type }: FileField, answers: readonly string[]): string {
  if (writer !== 'shop' && Number(type) === 4) return joinChoices(answers)
  // Where the person has several pictures, they stay several.
  return writer === 'school' && answers.length < 2 ? answers.join() : JSON.stringify(answers)
}

/** Text that says the same as a number. A long one would lose its last digits. */
const isNumberText = (value: unknown) =>
  typeof value === 'string' && value.length < 15 && String(Number(value)) === value

const valueToText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

/** Fields as each writer sends them. */
const fieldPayloads: Record<Writer, (field: FileField) => FileField> = {
  shop(field) {
    if (fieldKind(field).isList && !fieldAnswers(field).length) return { ...field, value: '[]' }
    const isTyped = Number(field.type) === 2 && isNumberText(field.value)
    return isTyped ? { ...field, value: Number(field.value) } : field
  },
  person(field) {
    if (Number(field.type) !== 4 || !fieldOptions(field).length) return field
    const chosen = fieldAnswers(field)
    const options = parseOptions(field).map((option) => ({
      ...option,
      check: chosen.includes(toText(option.value)),
    }))
    return { ...field, enums: JSON.stringify(options) }
  },
  school(field) {
    const value = isEmpty(field.value) ? '' : valueToText(field.value)
    if (!parseList(field.enums)) return { ...field, value }
    // Marks that the person's form has left would contradict another choice.
    const options = parseOptions(field).map((option) => ({ ...option, check: undefined }))
    return { ...field, value, enums: JSON.stringify(options) }
  },
}

/** Sections as they are sent. */
export const toFileCombosPayload = (combos: readonly FileCombo[], formatOf: Writer): FileCombo[] =>
  combos.map((combo) =>
    combo.fileFields?.length
      ? { ...combo, fileFields: combo.fileFields.map(fieldPayloads[formatOf]) }
      : combo,
  )

/** Names a field of a form by its place: some have no `code`, or that of another section. */
export const fieldKey = (comboIndex: number, fieldIndex: number): string => `${comboIndex}.${fieldIndex}`

/** A school fills in only what is meant for shops. */
export const canSchoolFillInCombo = ({ shopperFill }: FileCombo): boolean => isOn(shopperFill)

/** What is still to be answered, by the places of the fields. Nobody must know what his form doesn't show. */
export const validateFileAnswers = (
  combos: readonly FileCombo[],
  writer: Writer = 'shop',
  prompt = '请填写',
): Record<string, string> =>
  Object.fromEntries(
    combos.flatMap((combo, at) =>
      (writer !== 'school' || canSchoolFillInCombo(combo) ? (combo.fileFields ?? []) : []).flatMap(
        (field, row) =>
          isFieldRequired(field, writer) && !fieldAnswers(field).length
            ? [[fieldKey(at, row), `${prompt}${field.name}`]]
            : [],
      ),
    ),
  )
