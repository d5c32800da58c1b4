/*
 * Checks how form data of a student's health file turns into saved fields, and which texts pass as
 * phone numbers.
 */
import { expect, test } from 'vitest'
import type { HealthFile } from '@/areas/health/records/healthFile'
import { toStudentFilePayload, isPlausiblePhoneNumber, toStudentFileDraft } from './studentFile'

// An undefined third column means that the user leaves the name alone. Both names are trimmed
// before they are compared, so " 晓梅" isn't a new name and keeps its space, while "梅梅 " is saved
// without its space in both name fields.
test.each<[string, Partial<HealthFile>, string | undefined, Partial<HealthFile>]>([
  ['same name', { nickname: '晓梅', realName: '欧阳晓梅' }, undefined, {}],
  ['new name', { nickname: '晓梅', realName: '欧阳晓梅' }, '梅梅 ', { nickname: '梅梅', realName: '梅梅' }],
  ['real name without a nickname', { nickname: null, realName: '欧阳晓梅' }, undefined, {}],
  ['space before the name', { nickname: ' 晓梅', realName: '欧阳晓梅' }, undefined, {}],
])(
  "changes the names in a student's health file only if the user enters a new name: %s",
  (_, names, typed, changes) => {
    const file = { id: '1', ...names }
    const draft = toStudentFileDraft(file)
    // `toEqual` ignores keys whose value is undefined, so fields missing from `file`, such as
    // `height`, don't fail the comparison.
    expect(toStudentFilePayload({ ...draft, ...(typed && { name: typed }) })).toEqual({ ...file, ...changes })
  },
)

test("leaves out the template code when saving a student's health file without sections", () => {
  const sections = { templateCode: 'skin', fileCombos: [] }
  expect(
    toStudentFilePayload(toStudentFileDraft({ id: '1', realName: '晓梅', ...sections })),
  ).not.toHaveProperty('templateCode')
})

test.each([
  ['13800000001', true],
  ['+86 138 0000 0001', true],
  ['0512-65430001', true],
  ['', false],
  [null, false],
  ['138****0001', true],
  ['见微信', false],
])('recognises phone numbers: %s → %s', (text, is) => expect(isPlausiblePhoneNumber(text)).toBe(is))
