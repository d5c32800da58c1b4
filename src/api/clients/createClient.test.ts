import { afterEach, expect, test, vi } from 'vitest'
import { blockPageDuringAction, dialogState } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import type { HttpResponse } from '@/platform/http'
import { ReplyError } from '../reply'
import {
  asPageLoad,
  runWithoutErrorMessages,
  neverResolve,
  createCheckForLaterSaves,
} from '../requestContext'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'

let login = 0
vi.mock('@/store/service', async (original) => ({
  ...(await original<object>()),
  currentLoginNumber: () => login,
}))

const ends: (() => void)[] = []
const tap = () => void ends.push(blockPageDuringAction())
afterEach(() => {
  ends.splice(0).forEach((end) => end())
  vi.unstubAllGlobals()
})

const lost = () => Promise.reject(new Failure('request:fail'))
const refused = () => Promise.reject(new ReplyError('', undefined, 401))
const answers = (statusCode: number) => async () => ({ statusCode, header: {}, data: {} })
const ask = (call: RequestFeedback, send: () => Promise<HttpResponse>) => createClient({ send })(call)
const writes = { writes: true }

test.each<
  [string, () => Promise<unknown>, { covers: boolean; mayHaveSucceeded?: boolean; changes: boolean }]
>([
  ['a change', () => ask(writes, answers(200)), { covers: true, changes: true }],
  ['one without an answer', () => ask(writes, lost), { covers: true, mayHaveSucceeded: true, changes: true }],
  [
    'one behind a proxy',
    () => ask(writes, answers(504)),
    { covers: true, mayHaveSucceeded: true, changes: true },
  ],
  [
    'one that never went',
    () => ask(writes, refused),
    { covers: true, mayHaveSucceeded: false, changes: true },
  ],
  [
    'a quiet change',
    () => runWithoutErrorMessages(() => ask({ ...writes, quiet: true }, answers(200))),
    { covers: false, changes: true },
  ],
  ['a question', () => ask({}, lost), { covers: false, mayHaveSucceeded: false, changes: false }],
  [
    'a list read by POST',
    () => asPageLoad(() => ask(writes, lost)),
    { covers: false, mayHaveSucceeded: false, changes: false },
  ],
])('%s holds the page, and is known to have been made, as far as it should', async (_, run, expected) => {
  tap()
  const hasChanged = createCheckForLaterSaves()
  const answer = run()
  const covers = dialogState.loading.some(({ blocksPage }) => blocksPage)
  const { mayHaveSucceeded } = (await answer.catch((failure) => failure)) as Partial<Failure>
  expect({ covers, mayHaveSucceeded, changes: hasChanged() }).toEqual({
    mayHaveSucceeded: undefined,
    ...expected,
  })
})

test('what a page still waits for when its login ends says nothing of the next one', async () => {
  void asPageLoad(neverResolve)
  login++
  const hasChanged = createCheckForLaterSaves()
  await ask(writes, answers(200))
  expect(hasChanged()).toBe(true)
})

test('without a network nothing has gone out, and what a page asks for in a second step is still its own', async () => {
  tap()
  vi.stubGlobal('navigator', { onLine: false })
  await expect(ask(writes, lost)).rejects.toMatchObject({ mayHaveSucceeded: false })
  ends.splice(0).forEach((end) => end())

  const hasChanged = createCheckForLaterSaves()
  await asPageLoad(async () => {
    await ask(writes, answers(200))
    await ask(writes, answers(200))
  })
  expect(hasChanged()).toBe(false)
})
