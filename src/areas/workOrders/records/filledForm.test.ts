import { expect, test } from 'vitest'
import type { AnsweredFormItem } from '../api/forms'
import { toDisplayedAnswer, isUnanswered } from './filledForm'

test.each<[type: unknown, value: unknown, lines: string[]]>([
  [1, ['09:00'], ['09:00']],
  [1, ['09:00', '12:00'], ['09:00 至 12:00']],
  [4, [{ key: '', value: '紧急' }], ['紧急']],
  [
    '4',
    [
      { key: '楼层', value: '18' },
      { key: '电梯', value: '有' },
    ],
    ['楼层 18\u2003电梯 有'],
  ],
  [5, [{ key: '肩颈', value: ['左侧', '右侧'] }, { key: '腰部' }], ['肩颈 左侧 右侧;', '腰部;']],
])("formats a customer's form answer of type %s: %j", (type, value, lines) => {
  expect(toDisplayedAnswer({ name: '', type, value } as AnsweredFormItem)?.lines).toEqual(lines)
})

test('accepts unanswered form questions and ignores unknown question types', () => {
  for (const type of [1, 2, 3, 4, 5, 6, 7, 8])
    for (const value of [null, []])
      expect(isUnanswered(toDisplayedAnswer({ name: '', type, value } as never)!)).toBe(true)
  expect(toDisplayedAnswer({ name: '', type: 9, value: ['?'] } as never)).toBeUndefined()
})
