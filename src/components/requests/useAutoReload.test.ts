import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { createClient } from '@/api/clients/createClient'
import { ReplyError } from '@/api/reply'
import { useDraft } from '@/components/forms/useDraft'
import { Failure } from '@/platform/failure'
import { useAction } from './useAction'
import { usePagedList } from './usePagedList'
import { useRecord } from './useRecord'

/** Mocked page. `isShown`: whether the page is visible. `returns`: callbacks for when the user returns to the page. */
const page = vi.hoisted(() => ({ isShown: true, returns: [] as (() => void)[], top: { value: {} } }))
vi.mock('@/platform/router', () => ({
  topPage: page.top,
  onReturn: (run: () => void) => (page.returns.push(run), { isVisible: () => page.isShown }),
  onShow: (run: () => void) => (page.returns.push(run), run()),
}))

const send = async () => ({ statusCode: 200, header: {}, data: {} })
const client = createClient({ send })
const settled = () => new Promise((done) => setTimeout(done))
const change = () => client({ writes: true })
const fail = (failure: Error) => useAction(() => Promise.reject(failure)).act()
const lost = Object.assign(new Failure('request:fail'), { mayHaveSucceeded: true })

beforeEach(() => Object.assign(page, { isShown: true, returns: [] }))
afterEach(() => void vi.useRealTimers())

test.each<[string, () => unknown, number, boolean?]>([
  ['is not reloaded when the user returns without a change', () => undefined, 1],
  ['is reloaded when the user returns after a change', change, 2],
  ['is reloaded when the user returns on the next day', () => vi.setSystemTime(Date.now() + 86_400_000), 2],
  ['is reloaded after a refused action', () => fail(new ReplyError('已被抢走')), 2],
  ['is reloaded after an action with an unknown result', () => fail(lost), 2],
  ['is not reloaded if an action could not be sent', () => fail(new Failure('request:fail')), 1],
  [
    'is reloaded when the user returns after a refused action on another page',
    () => fail(new ReplyError('已被抢走')),
    2,
    false,
  ],
])('the data of a page %s', async (_, happens, times, isShown = true) => {
  const load = vi.fn(async () => ({ code: 0, data: [{ id: 1 }] }))
  const draft = vi.fn(async () => ({ id: 1 }))
  effectScope().run(() => {
    useRecord(load)
    usePagedList({ load: () => load() })
    useDraft(draft)
  })
  await settled()
  page.isShown = isShown
  await happens()
  page.returns.forEach((run) => run())
  await settled()
  expect([load.mock.calls.length, draft.mock.calls.length]).toEqual([2 * times, 1])
})

test('reloads a page only once when the user returns after saving a change on another page', async () => {
  const load = vi.fn(async () => ({ code: 0, data: [{ id: 1 }] }))
  effectScope().run(() => {
    useRecord(load, { refreshOnShow: true })
    usePagedList({ load: () => load(), refreshOnShow: true })
  })
  await settled()
  await change()
  page.returns.forEach((run) => run())
  await settled()
  expect(load).toHaveBeenCalledTimes(4)
})

test('reloads the visible page when a save that was started on another page finishes', async () => {
  const load = vi.fn(async () => ({ code: 0, data: [{ id: 1 }] }))
  effectScope().run(() => useRecord(load))
  await settled()
  let answer = () => {}
  const answered = new Promise<void>((done) => (answer = done))
  const changed = createClient({ send: () => answered.then(send) })({ writes: true })
  page.top.value = {}
  page.returns.forEach((run) => run())
  await settled()
  answer()
  await changed
  await settled()
  expect(load).toHaveBeenCalledTimes(2)
})
