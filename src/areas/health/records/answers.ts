import { isEmpty, isOn } from '@/common/codes'
import { parseJsonWithLongIds } from '@/common/json'
import type { FieldType, FileCombo, FileField } from './healthFile'

/**
 * Who fills in a health file. `person` is a user who fills it in for themselves or another person. Shops save several answers as
 * JSON text. Persons and schools separate the selected options of a multiple-choice field with commas. A single picture can also
 * be stored as a plain address. The app can read all these formats, and keeps the format of unchanged answers.
 */
export type Writer = 'shop' | 'person' | 'school'

const toText = (value: unknown): string => (isEmpty(value) ? '' : String(value))
const toTexts = (list: readonly unknown[]) => list.map(toText).filter(Boolean)

/** Parses a value that contains a list. Returns undefined for other values. */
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

/** Returns the options that can be selected in a field. */
export const fieldOptions = (field: FileField): string[] =>
  toTexts(parseOptions(field).map(({ value }) => value))

function splitChoices(value: unknown, field: FileField): string[] {
  // An option may contain a comma, so a value that equals one of the options isn't split.
  const isOne = fieldOptions(field).includes(toText(value))
  return isOne ? [toText(value)] : toTexts(toText(value).split(','))
}

interface FieldKind {
  isList?: true
  /** Whether the back end fills in the field. Forms don't have an input for such a field. */
  isFixed?: true
  /** Splits a value that isn't a JSON list into its parts. */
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

/** Returns how to read a field. Unknown types are read as text and can't be edited. */
const fieldKind = ({ type }: FileField): FieldKind =>
  fieldKinds[Number(type) as FieldType] ?? { ...one, isFixed: true }

/** Returns the answers in a field as a list of texts. Groups of texts are joined, e.g. [["早", "晚"], ["午"]] → ["早/晚", "午"]. */
export function fieldAnswers(field: FileField, joinGroupsWith = '/'): string[] {
  const { isList, parseText } = fieldKind(field)
  const list = isList && parseList(field.value)
  if (list)
    return toTexts(list.map((entry) => (Array.isArray(entry) ? toTexts(entry).join(joinGroupsWith) : entry)))
  return parseText(field.value, field)
}

/** Whether the field must be filled in. For persons, all fields are optional. */
export const isFieldRequired = (field: FileField, writer: Writer): boolean =>
  writer !== 'person' && isOn(field.necessary) && !fieldKind(field).isFixed

/** Joins the selected options with commas. If an option contains a comma itself, JSON text is used instead. */
const joinChoices = (choices: readonly string[]) =>
  choices.some((choice) => choice.includes(',')) ? JSON.stringify(choices) : choices.join()

/** Converts several answers into the value that is saved. */
export function toFieldValue(writer: Writer, { type }: FileField, answers: readonly string[]): string {
  if (writer !== 'shop' && Number(type) === 4) return joinChoices(answers)
  // Schools save a single answer as plain text. All other answers are saved as JSON text.
  return writer === 'school' && answers.length < 2 ? answers.join() : JSON.stringify(answers)
}

/**
 * Whether the value is a text that contains a number. Long numbers are excluded, because a conversion would change their last
 * digits.
 */
const isNumberText = (value: unknown) =>
  typeof value === 'string' && value.length < 15 && String(Number(value)) === value

const valueToText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

/** Functions that convert a field into the format of shops, persons and schools. */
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
    // `check` marks the options of an earlier answer. The school may have changed the answer, so the marks are removed.
    const options = parseOptions(field).map((option) => ({ ...option, check: undefined }))
    return { ...field, value, enums: JSON.stringify(options) }
  },
}

/** Converts the sections of a health file into the format that is sent. */
export const toFileCombosPayload = (combos: readonly FileCombo[], formatOf: Writer): FileCombo[] =>
  combos.map((combo) =>
    combo.fileFields?.length
      ? { ...combo, fileFields: combo.fileFields.map(fieldPayloads[formatOf]) }
      : combo,
  )

/**
 * Returns a key for a form field: the positions of the section and the field, e.g. "1.0". The field's `code` can't be used,
 * because it may be missing or occur twice.
 */
export const fieldKey = (comboIndex: number, fieldIndex: number): string => `${comboIndex}.${fieldIndex}`

/** Whether a school can fill in the section. Shops can fill in all sections. */
export const canSchoolFillInCombo = ({ shopperFill }: FileCombo): boolean => isOn(shopperFill)

/** Returns an error for each required field without an answer. Fields that can't be filled in are never required. */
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
