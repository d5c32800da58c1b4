import { expect, test } from 'vitest'
import {
  withoutSpacesInAccountNumber,
  validateSettlementAccount,
  setBank,
  setBranch,
} from './settlementAccount'
import type { SettlementAccount } from './settlementAccount'

const stored: SettlementAccount = {
  id: '7',
  name: '城南鲜果',
  settlementBankCode: '11',
  branchName: '招商银行昆山支行',
  branchCode: '308305000123',
}
const changed = (change: (account: SettlementAccount) => void) => {
  const account = { ...stored }
  change(account)
  return account
}

test("clears the bank's branch if the bank changes, and the branch number if the branch changes", () => {
  expect(changed((account) => setBranch(account, { bankName: '招商银行常熟支行' }))).toMatchObject({
    branchName: '招商银行常熟支行',
    branchCode: '',
  })
  expect(changed((account) => setBank(account, { id: '12', bankName: '中国银行' }))).toMatchObject({
    settlementBankCode: '12',
    branchName: '',
    $branchName: '',
    branchCode: '',
  })
  const same = changed((account) => {
    setBank(account, { id: '11', bankName: '招商银行' })
    setBranch(account, { bankName: '招商银行昆山支行' })
  })
  expect(same).toMatchObject(stored)
})

test('accepts a stored account number that contains spaces', () => {
  const account = withoutSpacesInAccountNumber({
    ...stored,
    bankCardType: '1',
    settlementAccount: '1102 0200 0001 2345 678',
  })
  expect(validateSettlementAccount(account).settlementAccount).toBe(false)
})
