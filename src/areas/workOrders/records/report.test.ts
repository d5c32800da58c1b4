/*
 * Checks which texts of a work report are shown under which labels, and which rows count as parts.
 */
import { expect, test } from 'vitest'
import { reportedParts, reportTexts } from './report'

/**
 * All three texts are filled in, so the results show which ones the report type hides.
 */
const report = { comment: '风扇不转', describe: '已更换电容', memo: '每年清洗' }
/**
 * `reportTexts` returns three labels for every type, with '' for those that don't apply, so empty
 * texts are dropped before comparing.
 */
const told = (type: number, isRepair: boolean) =>
  Object.entries(reportTexts({ ...report, type }, { isRepair, isEngineers: false })).filter(
    ([, text]) => text,
  )

test.each([
  [1, false, [['问题描述', '风扇不转']]],
  [2, true, [['故障描述及处理措施描述', '风扇不转']]],
  [
    3,
    false,
    [
      ['过程描述', '已更换电容'],
      ['其他备注', '每年清洗'],
    ],
  ],
  [
    3,
    true,
    [
      ['工作内容及完成情况', '已更换电容'],
      ['待处理问题', '每年清洗'],
    ],
  ],
])('shows the texts of a work report (type: %s, repair: %s): %s', (type, isRepair, texts) => {
  expect(told(type, isRepair)).toEqual(texts)
})

// A picture alone keeps a row, and `{}` shows that missing fields count as empty.
test("leaves out empty rows in a work report's list of spare parts", () => {
  const empty = { name: '', brand: '', model: '', imgList: [] }
  const pictured = { ...empty, imgList: ['/part.png'] }
  expect(reportedParts({ type: 2, goods_list: [empty, pictured, { model: 'CBB65' }, {}] })).toEqual([
    pictured,
    { model: 'CBB65' },
  ])
  expect(reportedParts({ type: 2, goods_list: null })).toEqual([])
})
