/*
 * Checks the total of order amounts and the labelled details of an invoice application.
 */
import { expect, test } from 'vitest'
import { invoiceFacts, totalOrderAmount } from './invoice'

// Plain addition of 0.1 and 0.2 would give 0.30000000000000004, so the exact 0.3 depends on
// accAdd. A null amount adds nothing.
test.each<[amounts: (string | number | null)[], sum: number]>([
  [[], 0],
  [['0.10', '0.20'], 0.3],
  [[1234567.89, '0.01', '36.80'], 1234604.7],
  [['0.00', null], 0],
])('calculates the total of the order amounts %o: %d', (amounts, sum) =>
  expect(totalOrderAmount(amounts.map((order_amount, order_id) => ({ order_id, order_amount })))).toBe(sum),
)

const phone = { '手机号码：': '13800000002' }
const email = { '发票邮箱：': 'a@b.cn' }

// The kind of invoice is itself a label, so without it the key is ''. toEqual ignores undefined
// properties, so the shared '' entry also fits the case that has a kind.
test.each([
  [
    'sent by email',
    { receiver_email: 'a@b.cn', audit_date: '2026-12-24' },
    { ...email, '开票日期：': '2026-12-24' },
  ],
  [
    'sent by phone',
    { receiver_email: '', audit_date: '0000-00-00 00:00:00' },
    { ...phone, '开票日期：': '' },
  ],
  ['without a description of the content', { kind_text: '普通发票' }, { ...phone, 普通发票: '内容：' }],
  ['without dates', { receiver_email: null, audit_date: null }, { ...phone, '开票日期：': null }],
])('shows the details of an invoice: %s', (_, fields, facts) =>
  expect(invoiceFacts({ id: '1', receiver_phone: '13800000002', ...fields })).toEqual({
    '': undefined,
    '发票抬头：': undefined,
    '申请日期：': undefined,
    ...facts,
  }),
)
