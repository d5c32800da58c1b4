/*
 * Pins down how stored answers are read, checked and sent back, for each type of field and each
 * writer. Nearly all cases build their fields with `field`, which shares one set of options.
 * Expected values are exact texts, because the same answer is stored differently by shops, persons
 * and schools.
 */
import { expect, test } from 'vitest'
import { fieldAnswers, toFileCombosPayload, validateFileAnswers, toFieldValue } from './answers'
import type { Writer } from './answers'
import type { FieldType, FileField } from './healthFile'

/**
 * The option "d, e" contains a comma, to show when a value must not be split. `score` shows that
 * other properties of an option survive a conversion.
 */
const enums = JSON.stringify(['a', 'b', 'c', 'd, e'].map((value) => ({ value, score: 2 })))
const field = (type: FieldType, value?: unknown): FileField => ({ name: '项目', type, enums, value })

// Type 1 is not a list, so "[见附件]" keeps its brackets. 1512740000000000002 is beyond the integers
// a JavaScript number holds exactly, so a plain `JSON.parse` would change its last digits.
test.each<[string, FieldType, unknown, string[]]>([
  ['an identity number in a text', 1, '110101199003070000', ['110101199003070000']],
  ['a text in brackets', 1, '[见附件]', ['[见附件]']],
  ['a number', 2, 12, ['12']],
  ['one selected option', 3, 'a', ['a']],
  ['no selected option, saved by a shop', 3, '[]', []],
  ['selected options, saved by a shop', 4, '["a","c"]', ['a', 'c']],
  ['selected options, saved by a person', 4, 'a,c', ['a', 'c']],
  ['an option that contains a comma', 4, 'd, e', ['d, e']],
  ['pictures', 6, '["https://p/1.png","https://p/2.png"]', ['https://p/1.png', 'https://p/2.png']],
  ['the address of a single picture', 6, 'https://p/1.png', ['https://p/1.png']],
  ['long identifiers in a list', 7, '[1512740000000000002,"x"]', ['1512740000000000002', 'x']],
  ['groups of texts', 8, '[["早","晚"],["午"]]', ['早/晚', '午']],
  ['an empty answer', 4, null, []],
  ['an unknown type of field', 9 as FieldType, 'x', ['x']],
])('reads an answer in a health file: %s', (_, type, value, answers) => {
  expect(fieldAnswers(field(type, value))).toEqual(answers)
})

// For shops only type 2 becomes a number, and only if the number reads the same as the text:
// "36.50" would come back as "36.5", and an 18-digit text is too long, so both stay as they are.
test('sends unchanged health file answers back as they were stored', () => {
  const values: [FieldType, unknown][] = [
    [1, '110101199003070000'],
    [1, '12'],
    [2, '36.50'],
    [2, '110101199003070000'],
    [4, 'a,c'],
    [6, 'https://p/1.png'],
    [8, '[["早","晚"]]'],
    [1, undefined],
  ]
  const combos = [
    { name: '一', fileFields: values.map(([type, value]) => field(type, value)) },
    { name: '空' },
  ]
  expect(toFileCombosPayload(combos, 'shop')).toEqual(combos)
  // Only values are compared here, since persons and schools also get rewritten `enums`.
  const valuesFrom = (writer: 'person' | 'school') =>
    toFileCombosPayload(combos, writer)[0]!.fileFields!.map(({ value }) => value)
  expect(valuesFrom('person')).toEqual(values.map(([, value]) => value))
  // Schools send all values as text, so missing values are sent as empty text.
  expect(valuesFrom('school')).toEqual(values.map(([, value]) => value ?? ''))
})

// Types 7 and 8 are fixed and the unknown type 9 is treated alike, so four of seven fields remain.
// Type 1 gets an empty text because "[]" would count as its answer.
test('only requires health file answers that can be entered in the form', () => {
  const fileFields = ([1, 3, 4, 6, 7, 8, 9] as FieldType[]).map((type) => ({
    ...field(type, '[]'),
    ...(type === 1 && { value: '' }),
    necessary: 1,
  }))
  expect(Object.keys(validateFileAnswers([{ name: '一' }, { name: '二', fileFields }]))).toEqual([
    '1.0',
    '1.1',
    '1.2',
    '1.3',
  ])
})

test("ignores missing answers in health file sections that a school can't fill in", () => {
  const fileFields = [{ ...field(3), necessary: true }]
  const combos = [
    { name: '一', fileFields, shopperFill: false },
    { name: '二', fileFields, shopperFill: 1 },
  ]
  // The skipped section still counts in the key, so the error stays at "1.0".
  expect(validateFileAnswers(combos, 'school', '请输入')).toEqual({ '1.0': '请输入项目' })
  expect(Object.keys(validateFileAnswers(combos))).toEqual(['0.0', '1.0'])
})

test('formats health file answers differently for shops, persons and schools', () => {
  const sent = (writer: Writer, type: FieldType, value: unknown) =>
    toFileCombosPayload([{ name: '一', fileFields: [field(type, value)] }], writer)[0]!.fileFields![0]!
  expect(toFieldValue('shop', field(4), ['a', 'b'])).toBe('["a","b"]')
  expect(toFieldValue('person', field(4), ['a', 'b'])).toBe('a,b')
  expect(toFieldValue('person', field(4), ['a', 'd, e'])).toBe('["a","d, e"]')
  expect(toFieldValue('person', field(6), ['https://p/1.png'])).toBe('["https://p/1.png"]')
  expect(toFieldValue('school', field(4), ['a', 'b'])).toBe('a,b')
  expect(toFieldValue('school', field(6), ['https://p/1.png'])).toBe('https://p/1.png')
  expect(toFieldValue('school', field(6), ['https://p/1.png', 'https://p/2.png'])).toBe(
    '["https://p/1.png","https://p/2.png"]',
  )
  expect([toFieldValue('school', field(4), []), toFieldValue('school', field(6), [])]).toEqual(['', ''])
  // An empty text in a list field is sent by shops as an empty JSON list.
  expect(([3, 4, 6, 7, 8] as const).map((type) => sent('shop', type, '').value)).toEqual(Array(5).fill('[]'))
  expect([sent('shop', 2, '12').value, sent('person', 2, '12').value]).toEqual([12, '12'])
  expect(JSON.parse(sent('person', 4, 'a').enums as string)).toEqual([
    { value: 'a', score: 2, check: true },
    ...['b', 'c', 'd, e'].map((value) => ({ value, score: 2, check: false })),
  ])
  // A number as value and an option still marked by `check`: for a school the value becomes text
  // and the mark disappears, while `score` stays.
  const marked = { ...field(4, 12), enums: JSON.stringify([{ value: 'a', score: 2, check: true }]) }
  expect(toFileCombosPayload([{ name: '一', fileFields: [marked] }], 'school')[0]!.fileFields).toEqual([
    { ...marked, value: '12', enums: '[{"value":"a","score":2}]' },
  ])
})
