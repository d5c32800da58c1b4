/*
 * Checks how `readRepairRequest` finds answers by the question's name, with small builders that
 * make form items with any number of values.
 */
import { expect, test } from 'vitest'
import type { AnsweredFormItem } from '../api/forms'
import { readRepairRequest } from './repairRequest'

const urgent: AnsweredFormItem = { name: '紧急程度', type: 4, value: [{ key: '', value: '紧急' }] }
const fault = (...value: string[]): AnsweredFormItem => ({ name: '故障描述', type: 3, value })
const voice = (...value: { url: string }[]): AnsweredFormItem => ({ name: '报修语音', type: 8, value })

// In the repeated case, the empty third answer is filtered out and the last remaining one, '漏水',
// wins over '不出水'.
test.each<[form: string, items: AnsweredFormItem[], repair: ReturnType<typeof readRepairRequest>]>([
  [
    'with all answers',
    [urgent, fault('不出水'), voice({ url: 'a.mp3' })],
    { degree: '紧急', fault: '不出水', voice: 'a.mp3' },
  ],
  [
    'with missing answers',
    [urgent, fault(), voice()],
    { degree: '紧急', fault: undefined, voice: undefined },
  ],
  [
    'with a repeated question',
    [fault('不出水'), fault('漏水'), fault()],
    { degree: undefined, fault: '漏水', voice: undefined },
  ],
])('reads a repair request from a form: %s', (_, items, repair) => {
  // `toEqual` treats a key with the value undefined like a missing key.
  expect(readRepairRequest(items)).toEqual(repair)
})
