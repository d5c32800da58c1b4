import { html } from 'hono/html'
import type { EndpointGroup } from '../../app.ts'
import { htmlResponse } from '../../framework/replies.ts'
import type { Store } from '../../store.ts'
import type { Customer } from '../customers/customers.samples.ts'

interface CustomerQuestion {
  /** A new one takes the place of one with the same id. */
  id: string
  /** What it is about, and for how much, as it stands when he looks. */
  about: () => { title: string; note: string | ReturnType<typeof html> }
  /** What his buttons say, and what they do. What he has entered goes along. */
  answers: Record<string, { text: string; act: (entered: Record<string, string>) => void }>
  /** What he can enter: a text, by its hint, or one of several. */
  entries?: Record<string, string | readonly string[]>
}

/** Questions that customers have not answered yet, and actions that are open to them at any time, such as ordering. */
interface QuestionsForCustomer {
  questions: Map<string, CustomerQuestion>
  ask: (question: CustomerQuestion) => void
  withdraw: (id: string) => void
  /** Adds actions. They are listed anew each time the customer opens the page. */
  offer: (list: () => CustomerQuestion[]) => void
  offered: () => CustomerQuestion[]
}

export function createCustomerPhone(): QuestionsForCustomer {
  const questions = new Map<string, CustomerQuestion>()
  const offers: (() => CustomerQuestion[])[] = []
  return {
    questions,
    ask: (question: CustomerQuestion) => void questions.set(question.id, question),
    withdraw: (id: string) => void questions.delete(id),
    offer: (list: () => CustomerQuestion[]) => void offers.push(list),
    offered: () => offers.flatMap((list) => list()),
  }
}

/** The customer who orders goods of a shop on the simulated phone: one of the shop's, or any while it has none. */
export const pickSampleCustomerOfShop = (shopId: string, { customers }: Pick<Store, 'customers'>): Customer =>
  customers.rows.find((one) => one.shopId === shopId && one.phone) ?? customers.rows[0]!

const field = ([name, entry]: [string, string | readonly string[]]) =>
  typeof entry === 'string'
    ? html`<p><input name="${name}" placeholder="${entry}" /></p>`
    : html`<p>
        <select name="${name}">
          ${entry.map((text) => html`<option>${text}</option>`)}
        </select>
      </p>`

const form = ({ id, about, answers, entries = {} }: CustomerQuestion) => {
  const { title, note } = about()
  return html`<form method="post" action="/sandbox/customer/${id}">
    <h2>${title}</h2>
    <p>${note}</p>
    ${Object.entries(entries).map(field)}
    ${Object.entries(answers).map(
      ([answer, { text }]) => html`<button name="answer" value="${answer}">${text}</button> `,
    )}
  </form>`
}

/**
 * The customer's phone, in the browser at `/sandbox/customer`: here he pays, agrees or refuses, the newest question first,
 * and orders what he cannot get at the counter.
 */
export const customerPhonePageEndpoints: EndpointGroup = (api, { customerPhone }) => {
  const { questions, withdraw, offered } = customerPhone
  const page = (shown: readonly CustomerQuestion[]) =>
    htmlResponse('顾客的手机', html`${shown.length ? shown.map(form) : html`<p>没有等待答复的事项。</p>`}`)

  api.public.get('/sandbox/customer', () => page([...[...questions.values()].reverse(), ...offered()]))
  api.public.get('/sandbox/customer/:id', ({ params }) =>
    page([...questions.values()].filter(({ id }) => id === params.id)),
  )
  api.public.post('/sandbox/customer/:id', ({ params: { id = '' }, body }) => {
    const question = questions.get(id) ?? offered().find((offer) => offer.id === id)
    withdraw(id)
    question?.answers[String(body.answer)]?.act(body as Record<string, string>)
    return new Response(null, { status: 303, headers: { location: '/sandbox/customer' } })
  })
}
