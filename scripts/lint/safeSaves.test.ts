import { Linter } from 'eslint'
import { expect, test } from 'vitest'
import { safeSaves } from './safeSaves.js'

const config = {
  plugins: { local: { rules: { safeSaves } } },
  rules: { 'local/safeSaves': 'error' },
}
const problemsIn = (code: string) => new Linter().verify(code, config as Linter.Config)

test.each([
  ['twice', 'useAction(async () => { await unwrap(addSpec(spec)) })'],
  ['twice', 'useAction(() => unwrap(api.createPlan(plan)))'],
  ['twice', 'async function save() { const shop = await unwrap(postShopAddShop(fields)) }'],
  ['row', 'useAction(async (goods) => { await unwrap(putGoods({ ...goods, shelf: 1 })) })'],
  ['row', 'const end = async (row) => unwrap(editActivity([{ ...row, status: 3 }]))'],
])('reports an unsafe save with the message "%s": %s', (messageId, code) => {
  expect(problemsIn(code)).toMatchObject([{ messageId }])
})

test.each([
  'useAction(async () => { await add(spec, () => unwrap(addSpec(spec))) })',
  "useAction(async () => { await unwrap(addSpec(spec, 'put')) })",
  'useAction(async () => { const send = () => unwrap(addSpec(spec)); await once(name, send) })',
  'useAction(async () => { await unwrap(getAddress(id)) })',
  'useAction(async (row) => { const now = await latestOf(row); await unwrap(putGoods({ ...now, shelf: 1 })) })',
  'useAction(async () => { await unwrap(putTargets(latest.map((row) => ({ ...row, shopId })))) })',
])('allows a safe save: %s', (code) => {
  expect(problemsIn(code)).toEqual([])
})
