import { Linter } from 'eslint'
import { expect, test } from 'vitest'
import { safeSaves } from './safeSaves.js'

const config = {
  plugins: { local: { rules: { safeSaves } } },
  rules: { 'local/safeSaves': 'error' },
}
const problemsIn = (code: string) => new Linter().verify(code, config as Linter.Config)

test.each([
  ['twice', 'useAction(async () => { await taken(addSpec(spec)) })'],
  ['twice', 'useAction(() => taken(api.createPlan(plan)))'],
  ['twice', 'async function save() { const shop = await taken(postShopAddShop(fields)) }'],
  ['row', 'useAction(async (goods) => { await taken(putGoods({ ...goods, shelf: 1 })) })'],
  ['row', 'const end = async (row) => taken(editActivity([{ ...row, status: 3 }]))'],
])('caught, %s: %s', (messageId, code) => {
  expect(problemsIn(code)).toMatchObject([{ messageId }])
})

test.each([
  'useAction(async () => { await add(spec, () => taken(addSpec(spec))) })',
  "useAction(async () => { await taken(addSpec(spec, 'put')) })",
  'useAction(async () => { const send = () => taken(addSpec(spec)); await once(name, send) })',
  'useAction(async () => { await taken(getAddress(id)) })',
  'useAction(async (row) => { const now = await latestOf(row); await taken(putGoods({ ...now, shelf: 1 })) })',
  'useAction(async () => { await taken(putTargets(latest.map((row) => ({ ...row, shopId })))) })',
])('let through: %s', (code) => {
  expect(problemsIn(code)).toEqual([])
})
