import { expect, test } from 'vitest'
import { feesByTechnician, toConsultationFeesPayload, validateConsultationFees } from './consultationFee'

const row = { subject_id: '7', real_name: '陈思思' }

test.each([
  ['a stored fee', { price: '30' }, {}, ['30', 0]],
  ['a changed fee', { price: '30', is_close: '1' }, { 7: '45.5' }, ['45.5', 1]],
  ['no fee', { price: null, is_close: 1 }, {}, undefined],
  ['the fee 0', { price: 0 }, {}, undefined],
  ['the fee 0 as text', { price: '0.00' }, {}, undefined],
  ['an entered fee of 0', { price: 0, is_close: 0 }, { 7: '0' }, ['0', 0]],
  ['a deleted fee', { price: '30' }, { 7: '' }, [0, 0]],
  ['a fee deleted before it was saved', { price: 0 }, { 7: '' }, undefined],
])("creates the request for saving a technician's consultation fee: %s", (_, fields, typed, sent) => {
  const rows = [{ ...row, ...fields }]
  const fees = toConsultationFeesPayload(rows, feesByTechnician(rows, typed as Record<string, string>))
  expect(fees).toEqual(sent ? [{ price: sent[0], user_id: '7', is_close: sent[1] }] : [])
})

test('keeps the stored consultation fee if the same amount is entered in another format', () => {
  const made = (typed: string) => feesByTechnician([{ ...row, price: '50.00' }], { 7: typed })[7]
  expect([made('50'), made('55')]).toEqual(['50.00', '55'])
})

test('accepts an empty consultation fee or an amount in yuan, and rejects any other text', () => {
  const wrong = (fee: string) => Boolean(validateConsultationFees({ 7: fee })[7])
  expect(['', '0', '45', '45.5', '0.05'].filter(wrong)).toEqual([])
  expect(['12.5.3', '12.345', '-3', '.', '3元'].filter((fee) => !wrong(fee))).toEqual([])
})
