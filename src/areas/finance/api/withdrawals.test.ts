import { expect, test } from 'vitest'
import { accAdd, accSub } from '@/common/amounts'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('allows a second withdrawal request for a commission only if the first was refused', async () => {
  const api = await import('./withdrawals')
  const { getOwnRewardSummary } = await import('./rewards')
  const withdrawable = async () => Number((await getOwnRewardSummary()).data!.withdrawable)
  const request = { uid: '', uname: '李想', detail: '', bankAccount: '苏州银行 (6222)' }
  const newest = async () =>
    (await api.getWithdrawRequestsOfAllUsers({ status: '0', page: 1 })).data!.records![0]!
  const decide = (id: string, result: boolean) =>
    api.reviewWithdrawRequest({ id, result, memo: '', transferType: '1', files: [] })

  await back.signIn('agent')
  const [before, income] = [await withdrawable(), (await api.getWithdrawableIncomes(1)).data!.records![0]!]
  const ask = () => api.requestWithdrawal({ ...request, ids: [income.id] })
  const incomes = []
  for (const page of [1, 2, 3]) incomes.push(...(await api.getWithdrawableIncomes(page)).data!.records!)
  expect(incomes.length).toBeGreaterThan(40)
  const ids = incomes.map(({ id }) => id)
  const total = incomes.reduce((sum, { value }) => accAdd(sum, value), 0)
  expect(await api.getWithdrawableTotal(ids)).toBe(total)
  await ask()
  expect(await api.getWithdrawableTotal(ids)).toBe(accSub(total, income.value))
  expect(await withdrawable()).toBeCloseTo(before - Number(income.value))
  await expect(ask()).rejects.toThrow('已申请提现')
  await expect(newest()).rejects.toThrow('没有审核提现的权限')

  await back.signIn('admin')
  const { id } = await newest()
  await decide(id, false)
  await expect(decide(id, true)).rejects.toThrow('该申请已审核')

  await back.signIn('agent')
  expect(await withdrawable()).toBe(before)
  await ask()
})
