import { expect, test, vi } from 'vitest'
import { dialogState } from '@/platform/dialogs'
import { Cancellation, Failure } from '@/platform/failure'
import { createAddOnce } from './createAddOnce'

interface Card {
  name: string
  amount?: number
}

const lost = () => new Failure('request:fail')

/**
 * How a request fails. If `arrives` is true, the card is stored, and only the response gets lost. `ends` is how the
 * following requests fail. They succeed if it is undefined.
 */
interface Mishap {
  arrives: boolean
  ends?: 'lost' | 'refused'
}

/** Opens a form to add cards in a shop that already has one card. `canList`: whether the back end can list the cards. */
function openForm({ canList = true } = {}) {
  const year = { name: '年卡' }
  const cards = [{ id: 0, ...year }]
  let end: Mishap['ends']
  const add = createAddOnce(async () => {
    if (end === 'lost') throw lost()
    return canList && !end ? { code: 0, data: [...cards] } : { code: 1 }
  })
  const send = (card: Card, mishap?: Mishap, of?: string) =>
    add(
      card,
      async () => {
        if (mishap?.arrives !== false) cards.push({ id: cards.length, ...card })
        end = mishap?.ends
        if (mishap) throw lost()
        return 'added'
      },
      of,
    )
  return { year, cards, send, mend: () => void (end = undefined) }
}

test('treats a new card as added if the response gets lost but the card is in the list', async () => {
  const { year, cards, send } = openForm()
  expect(await send(year, { arrives: true })).toBeUndefined()
  expect(await send(year)).toBe('added')
  expect(cards).toHaveLength(3)
})

test('asks the user before a retry if a new card with this name has another amount', async () => {
  const cards: (Card & { id: number })[] = []
  const add = createAddOnce(async () => ({ code: 0, data: [...cards] }))
  const card = { name: '年卡', amount: 100 }
  const addAfterColleague = add(card, async () => {
    cards.push({ id: 1, ...card, amount: 7 })
    throw lost()
  })
  await expect(addAfterColleague).rejects.toThrow('request:fail')
  const retry = add(card, async () => 'added')
  await vi.waitFor(() => expect(dialogState.modals[0]?.question.content).toContain('上次没有收到答复'))
  dialogState.modals[0]!.answer(true)
  expect(await retry).toBe('added')
})

test.each<[string, arrives: boolean, next: Card, of: string | undefined, count: number]>([
  ['does not add the card again if the first attempt stored it', true, { name: '年卡' }, undefined, 2],
  ['adds the card again if the first attempt did not store it', false, { name: '年卡' }, undefined, 2],
  ['adds the card of another customer', true, { name: '年卡' }, 'his', 3],
])('if the result of adding a card is unknown, a retry %s', async (_, arrives, next, of, count) => {
  for (const ends of ['lost', 'refused'] as const) {
    const { year, cards, send, mend } = openForm()
    await expect(send(year, { arrives, ends })).rejects.toThrow()
    // The list of cards can't be loaded. The form doesn't know whether the card was stored, so it doesn't send the card again.
    await expect(send(year)).rejects.toThrow()
    mend()
    await send(next, undefined, of)
    expect(cards).toHaveLength(count)
  }
})

test('reports that the card was already added if the user changes the form after a lost response', async () => {
  const { year, cards, send, mend } = openForm()
  await expect(send(year, { arrives: true, ends: 'lost' })).rejects.toThrow()
  mend()
  const dearer = { ...year, amount: 500 }
  await expect(send(dearer)).rejects.toThrow('修改前的内容已提交成功')
  expect(cards).toHaveLength(2)
  await send(dearer)
  expect(cards).toHaveLength(3)
})

test("asks the user before adding a card again if the back end can't list the cards", async () => {
  const { year, cards, send } = openForm({ canList: false })
  await expect(send(year, { arrives: false })).rejects.toThrow()
  const answer = async (isSure: boolean) => {
    await vi.waitFor(() => expect(dialogState.modals[0]?.question.content).toContain('上次没有收到答复'))
    dialogState.modals[0]!.answer(isSure)
  }
  await Promise.all([expect(send(year)).rejects.toThrow(Cancellation), answer(false)])
  expect(cards).toHaveLength(1)
  await Promise.all([send(year), answer(true)])
  expect(cards).toHaveLength(2)
})
