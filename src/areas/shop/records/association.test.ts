/*
 * Checks the status text and the details that the shop that applied sees for an agreement. Codes
 * appear as numbers and as texts in the tables, because both forms must give the same result.
 */
import { expect, test } from 'vitest'
import { associationFacts, associationStatusText } from './association'

const times = { createTime: '2026-12-01 09:00:00', updateTime: '2026-12-03 10:30:00' }

// The shop's decision is looked at before the platform's, so a refusal by both is shown as the
// shop's. Status 0 with both decisions at 1 has no reviewer left and gives no text.
test.each([
  [{ status: '0', shopStatus: 0, platformStatus: 0 }, '审核中'],
  [{ status: 0, shopStatus: '1', platformStatus: '0' }, '审核中'],
  [{ status: '0', shopStatus: 1, platformStatus: 1 }, undefined],
  [{ status: '1', shopStatus: 1, platformStatus: 1 }, undefined],
  [{ status: '2', shopStatus: '2', platformStatus: 2 }, '审核被商家驳回'],
  [{ status: 2, shopStatus: 1, platformStatus: 2 }, '审核被平台驳回'],
  [{ status: '3', shopStatus: 1, platformStatus: 1 }, '已解除'],
  [{ status: '0', shopStatus: null }, undefined],
])('shows an agreement between two shops with the status codes %o as %s', (codes, stage) =>
  expect(associationStatusText({ id: '1', ...codes })).toBe(stage),
)

// Status 0 shows `createTime` although `updateTime` is set. Later statuses prefer `updateTime`.
test.each([
  [{ status: 0 }, { '申请时间：': times.createTime }],
  [{ status: '1' }, { '联营开始时间：': times.updateTime }],
  [{ status: '1', updateTime: null }, { '联营开始时间：': times.createTime }],
  [
    { status: '2', platformDesc: '资质过期' },
    { '驳回时间：': times.updateTime, '拒绝原因：': '资质过期' },
  ],
  [
    { status: '3', platformDesc: '' },
    { '解除时间：': times.updateTime, '拒绝原因：': '--' },
  ],
])('shows the details of an agreement between two shops with %o as %o', (fields, facts) =>
  expect(associationFacts({ id: '1', ...times, ...fields })).toEqual(facts),
)
