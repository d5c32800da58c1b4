/*
 * Manages the cards that a shop sells and the copies that customers hold. `cards` has one row for
 * each kind of card, and `userCards` has one row for each card issued, linked by `cardId`. Status
 * -1 marks rows as withdrawn or replaced, and they stay in their tables.
 */
import type { Area } from '../app.ts'
import { resource } from '../frame/endpoints.ts'
import { paged } from '../frame/rows.ts'
import { type Card, issue } from './cards.samples.ts'

export const cards: Area = (api, { cards, customers, rights, userCards }) => {
  api.get('/mall/rightsinterests/page', ({ query }) => paged(rights, query))

  api.get('/mall/rechargecard/page', ({ query }) => {
    // Counts cards of any status, so cancelled and replaced ones still count as sold.
    const sold = (card: Card) => userCards.rows.filter((one) => one.cardId === card.id).length
    return paged(
      cards.rows.map((card) => ({ ...card, salesCount: sold(card) })),
      query,
    )
  })
  resource(api, '/mall/rechargecard', cards)
  api.put('/mall/rechargecard/destroy/:id', ({ params }) => {
    cards.change({ id: params.id, status: -1 })
    // Customers' cards of this kind become invalid together with the card itself.
    for (const card of userCards.rows) if (card.cardId === params.id) card.status = -1
  })

  api.get('/mall/rechargecard/user/page', ({ query }) => paged(userCards.rows, query))
  api.get('/mall/rechargecard/user/:id{[0-9]+}', ({ params }) => {
    const held = userCards.get(params.id)
    return { ...held, card: cards.get(held.cardId) }
  })
  // With `oldCardId` the new card takes the place of the one that the customer holds.
  api.post<{ cardId: string; userId: string; oldCardId?: string }>('/mall/rechargecard/user', ({ body }) => {
    const held = userCards.add(issue(cards.get(body.cardId), customers.get(body.userId)))
    // The new card is already in the table here. When a card is replaced by one of the same kind,
    // `one !== held` keeps the new card from being cancelled instead of the old one.
    const old = userCards.rows.find(
      (one) =>
        one !== held && one.cardId === body.oldCardId && one.userId === body.userId && one.status === 1,
    )
    if (old) old.status = -1
    return held
  })
  api.put('/mall/rechargecard/user/cancel', ({ body }) =>
    userCards.change({ id: body.id, status: Number(body.status) }),
  )
}
