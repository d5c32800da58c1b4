import { expect, test, vi } from 'vitest'
import { dialogState } from '@/platform/dialogs'
import { mergeLatest } from './mergeLatest'

/** Confirms the open question. Before that, a colleague changes the stored record. */
async function confirmAfter(text: string, change: () => unknown) {
  await vi.waitFor(() => expect(dialogState.modals[0]?.question.content).toContain(text))
  change()
  dialogState.modals[0]!.answer(true)
}

// The message contains the label of the changed field, which is searched for in the page.
vi.stubGlobal('document', { querySelectorAll: () => [] })
vi.stubGlobal('CSS', { escape: String })

const before = { name: '立减券', amount: 12, minimum: 200 }

test("keeps a colleague's change that was made while the user was asked about another one", async () => {
  const stored = { ...before, amount: 20 }
  const [merged] = await Promise.all([
    mergeLatest(async () => ({ ...stored }), before, { ...before, amount: 15 }),
    confirmAfter('有人改过相关内容', () => (stored.name = '国庆券')),
  ])
  expect(merged).toEqual({ name: '国庆券', amount: 15, minimum: 200 })
  expect(dialogState.modals).toHaveLength(0)
})

test("asks about values that only contradict each other together with a colleague's change", async () => {
  const stored = { ...before, amount: 150 }
  const findDoubt = ({ amount, minimum }: typeof before) => amount > minimum && `满${minimum}元减${amount}元`
  const save = () =>
    mergeLatest(async () => ({ ...stored }), before, { ...before, minimum: 20 }, {}, findDoubt)
  const [merged] = await Promise.all([
    save(),
    confirmAfter('满20元减150元', () => (stored.amount = 160)),
    confirmAfter('满20元减160元', () => undefined),
  ])
  expect(merged).toEqual({ name: '立减券', amount: 160, minimum: 20 })
  // If the back end refuses to save these values, the user isn't asked again.
  expect(await save()).toEqual(merged)
})

test("asks only once about a colleague's picture whose address is signed anew in each response", async () => {
  const sale = { name: '秒杀', picUrl: '/1.png' }
  let time = 0
  const load = async () => ({ ...sale, picUrl: `/2.png?sign=${++time}` })
  const rules = { related: [['name', 'picUrl']] }
  const [merged] = await Promise.all([
    mergeLatest(load, sale, { ...sale, name: '周末秒杀' }, rules),
    confirmAfter('有人改过相关内容', () => undefined),
  ])
  expect(merged).toEqual({ name: '周末秒杀', picUrl: '/2.png?sign=2' })
})

test('asks about an effect of saving each time, but not about a contradiction that was already stored', async () => {
  const odd = { ...before, amount: 300 }
  const findDoubt = ({ amount, minimum }: typeof before) => amount > minimum && `满${minimum}元减${amount}元`
  const edited = { ...odd, name: '国庆券' }
  const saving = mergeLatest(
    async () => ({ ...odd }),
    odd,
    edited,
    {},
    findDoubt,
    () => '保存后会重新开始',
  )
  await vi.waitFor(() =>
    expect(dialogState.modals[0]?.question.content).toBe('保存后会重新开始，确定要保存吗？'),
  )
  dialogState.modals[0]!.answer(true)
  expect(await saving).toEqual(edited)
})

test("doesn't ask about the user's own change after a lost response", async () => {
  const save = (name: string, stored: typeof before) =>
    mergeLatest(async () => stored, before, { ...before, name })
  // The response to this save gets lost.
  const stored = await save('国庆券', before)
  expect(await save('中秋券', stored)).toEqual({ ...before, name: '中秋券' })
})
