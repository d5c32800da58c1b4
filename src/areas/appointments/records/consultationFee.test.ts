import { expect, test } from 'vitest'
import { feesByTechnician, toConsultationFeesPayload, validateConsultationFees } from './consultationFee'

const row = { subject_id: '7', real_name: '陈思思' }

test.each([
  ['a stored fee', { price: '30' }, {}, ['30', 0]],
  ['another one typed', { price: '30', is_close: '1' }, { 7: '45.5' }, ['45.5', 1]],
  ['none', { price: null, is_close: 1 }, {}, undefined],
  ['the number 0', { price: 0 }, {}, undefined],
  ['the same as a text', { price: '0.00' }, {}, undefined],
  ['a typed 0', { price: 0, is_close: 0 }, { 7: '0' }, ['0', 0]],
  ['a deleted one', { price: '30' }, { 7: '' }, [0, 0]],
  ['one deleted before it was stored', { price: 0 }, { 7: '' }, undefined],
])('of a row with %s', (_, fields, typed, sent) => {
  const rows = [{ ...row, ...fields }]
  const fees = toConsultationFeesPayload(rows, feesByTechnician(rows, typed as Record<string, string>))
  expect(fees).toEqual(sent ? [{ price: sent[0], user_id: '7', is_close: sent[1] }] : [])
})

test('a fee that is typed as it stood there is no change', () => {
  const made = (typed: string) => feesByTechnician([{ ...row, price: '50.00' }], { 7: typed })[7]
  expect([made('50'), made('55')]).toEqual(['50.00', '55'])
})

test('a fee is an amount in yuan, or none', () => {
  const wrong = (fee: string) => Boolean(validateConsultationFees({ 7: fee })[7])
  expect(['', '0', '45', '45.5', '0.05'].filter(wrong)).toEqual([])
  expect(['12.5.3', '12.345', '-3', '.', '3元'].filter((fee) => !wrong(fee))).toEqual([])
})
