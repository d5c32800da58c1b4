import { afterEach, expect, test, vi } from 'vitest'
import { beginAction, shown } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import type { Answer } from '@/platform/http'
import { Refused } from '../reply'
import { asPageLoad, quietly, unanswered, watchChanges } from '../requestContext'
import { createClient } from './createClient'
import type { Waiting } from './createClient'

let login = 0
vi.mock('@/store/service', async (original) => ({
  ...(await original<object>()),
  currentLogin: () => login,
}))

const ends: (() => void)[] = []
const tap = () => void ends.push(beginAction())
afterEach(() => {
  ends.splice(0).forEach((end) => end())
  vi.unstubAllGlobals()
})

const lost = () => Promise.reject(new Failure('request:fail'))
const refused = () => Promise.reject(new Refused('', undefined, 401))
const answers = (statusCode: number) => async () => ({ statusCode, header: {}, data: {} })
const ask = (call: Waiting, send: () => Promise<Answer>) => createClient({ send })(call)
const writes = { writes: true }

test.each<[string, () => Promise<unknown>, { covers: boolean; isLost?: boolean; changes: boolean }]>([
  ['a change', () => ask(writes, answers(200)), { covers: true, changes: true }],
  ['one without an answer', () => ask(writes, lost), { covers: true, isLost: true, changes: true }],
  ['one behind a proxy', () => ask(writes, answers(504)), { covers: true, isLost: true, changes: true }],
  ['one that never went', () => ask(writes, refused), { covers: true, isLost: false, changes: true }],
  [
    'a quiet change',
    () => quietly(() => ask({ ...writes, quiet: true }, answers(200))),
    { covers: false, changes: true },
  ],
  ['a question', () => ask({}, lost), { covers: false, isLost: false, changes: false }],
  [
    'a list read by POST',
    () => asPageLoad(() => ask(writes, lost)),
    { covers: false, isLost: false, changes: false },
  ],
])('%s holds the page, and is known to have been made, as far as it should', async (_, run, expected) => {
  tap()
  const hasChanged = watchChanges()
  const answer = run()
  const covers = shown.loading.some(({ holds }) => holds)
  const { isLost } = (await answer.catch((failure) => failure)) as Partial<Failure>
  expect({ covers, isLost, changes: hasChanged() }).toEqual({ isLost: undefined, ...expected })
})

test('what a page still waits for when its login ends says nothing of the next one', async () => {
  void asPageLoad(unanswered)
  login++
  const hasChanged = watchChanges()
  await ask(writes, answers(200))
  expect(hasChanged()).toBe(true)
})

test('without a network nothing has gone out, and what a page asks for in a second step is still its own', async () => {
  tap()
  vi.stubGlobal('navigator', { onLine: false })
  await expect(ask(writes, lost)).rejects.toMatchObject({ isLost: false })
  ends.splice(0).forEach((end) => end())

  const hasChanged = watchChanges()
  await asPageLoad(async () => {
    await ask(writes, answers(200))
    await ask(writes, answers(200))
  })
  expect(hasChanged()).toBe(false)
})
