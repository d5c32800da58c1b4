/*
 * Checks what a request causes besides its answer: whether it blocks the page, whether a failed
 * save may still have succeeded, and whether pages learn of a change. Each request goes through a
 * real client whose `send` is replaced by a function that answers, fails or refuses. `tap`
 * simulates a running action, and the cleanup after each test ends it.
 */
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
  // `splice(0)` also empties the list, so no action is ended twice if a test has already ended it.
  ends.splice(0).forEach((end) => end())
  vi.unstubAllGlobals()
})

const lost = () => Promise.reject(new Failure('request:fail'))
/**
 * A `ReplyError` means that the save wasn't carried out, unlike the `Failure` of `lost`, which
 * leaves this open.
 */
const refused = () => Promise.reject(new ReplyError('', undefined, 401))
const answers = (statusCode: number) => async () => ({ statusCode, header: {}, data: {} })
const ask = (call: RequestFeedback, send: () => Promise<HttpResponse>) => createClient({ send })(call)
const writes = { writes: true }

// `changes` is true even for failed writes, because the client notes a save whenever a writing
// request ends. `mayHaveSucceeded` is only set on failures.
test.each<
  [string, () => Promise<unknown>, { covers: boolean; mayHaveSucceeded?: boolean; changes: boolean }]
>([
  ['a write request', () => ask(writes, answers(200)), { covers: true, changes: true }],
  [
    'a write request without a response',
    () => ask(writes, lost),
    { covers: true, mayHaveSucceeded: true, changes: true },
  ],
  [
    'a write request with a gateway timeout',
    () => ask(writes, answers(504)),
    { covers: true, mayHaveSucceeded: true, changes: true },
  ],
  [
    'a write request refused before it was sent',
    () => ask(writes, refused),
    { covers: true, mayHaveSucceeded: false, changes: true },
  ],
  [
    'a write request in the background',
    () => runWithoutErrorMessages(() => ask({ ...writes, quiet: true }, answers(200))),
    { covers: false, changes: true },
  ],
  ['a read request', () => ask({}, lost), { covers: false, mayHaveSucceeded: false, changes: false }],
  [
    'a list read by POST',
    () => asPageLoad(() => ask(writes, lost)),
    { covers: false, mayHaveSucceeded: false, changes: false },
  ],
])('blocks the page while data is saved, except in the background: %s', async (_, run, expected) => {
  tap()
  const hasChanged = createCheckForLaterSaves()
  const answer = run()
  // Must be read before the answer is awaited, because the indicator disappears when the request
  // ends.
  const covers = dialogState.loading.some(({ blocksPage }) => blocksPage)
  const { mayHaveSucceeded } = (await answer.catch((failure) => failure)) as Partial<Failure>
  expect({ covers, mayHaveSucceeded, changes: hasChanged() }).toEqual({
    mayHaveSucceeded: undefined,
    ...expected,
  })
})

// The first load stays pending forever. If it still counted after the change of login, the write
// would pass for a page load and its change would go unnoticed.
test('makes pages reload after a save, even if a page of the previous login never finished loading', async () => {
  void asPageLoad(neverResolve)
  login++
  const hasChanged = createCheckForLaterSaves()
  await ask(writes, answers(200))
  expect(hasChanged()).toBe(true)
})

test('reports that a request was not sent if the phone is offline', async () => {
  // With an action running, being offline is the only reason left for `mayHaveSucceeded` to be
  // false.
  tap()
  vi.stubGlobal('navigator', { onLine: false })
  await expect(ask(writes, lost)).rejects.toMatchObject({ mayHaveSucceeded: false })
  ends.splice(0).forEach((end) => end())

  const hasChanged = createCheckForLaterSaves()
  // The second request starts after an `await`, but must still count as part of the page load, or
  // it would be noted as a save.
  await asPageLoad(async () => {
    await ask(writes, answers(200))
    await ask(writes, answers(200))
  })
  expect(hasChanged()).toBe(false)
})
