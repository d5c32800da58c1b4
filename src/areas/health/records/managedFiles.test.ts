/*
 * Checks the order and the sex that the sorting returns for a list in which two files count as the
 * user's own.
 */
import { expect, test } from 'vitest'
import { sortOwnFileFirstAndSetSex } from './managedFiles'

test("lists the user's own health file first, with the sex from the user's account", () => {
  const files = [
    { id: '1', sex: 1 },
    { id: '2', sex: 2, self: 1 },
    { id: '3', sex: 1, self: '0' },
    { id: '4', sex: 2, self: true },
  ]
  const shown = (sex?: number) =>
    sortOwnFileFirstAndSetSex(files, sex).map((file) => `${file.id}:${file.sex}`)
  // Own files come out in reverse input order, so 4 precedes 2.
  expect(shown()).toEqual(['4:2', '2:2', '1:1', '3:1'])
  expect(shown(1)).toEqual(['4:1', '2:1', '1:1', '3:1'])
})
