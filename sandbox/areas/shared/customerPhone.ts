import { html } from 'hono/html'
import type { EndpointGroup } from '../../api.ts'
import { htmlResponse } from '../../framework/replies.ts'
import type { Store } from '../../store.ts'
import type { Customer } from '../customers/customers.samples.ts'

interface CustomerQuestion {
  /**
   * Identifies a question that the customer has to answer, e.g. whether to pay. A new question replaces an older question with
   * the same id.
   */
  id: string
  /**
   * Returns the title and text to show to the customer. Called whenever the customer opens the page, so that both are up to date.
   */
  about: () => { title: string; note: string | ReturnType<typeof html> }
  /**
   * Buttons with which the customer answers the question, each with its text and action. The action receives the customer's
   * input.
   */
  answers: Record<string, { text: string; act: (entered: Record<string, string>) => void }>
  /**
   * Input fields for the customer, by name. A text becomes the placeholder of a text field, a list becomes the options of a
   * select box.
   */
  entries?: Record<string, string | readonly string[]>
}

/**
 * Questions that customers still have to answer, e.g. whether to pay, and actions that they can always choose, e.g. placing an
 * order. Actions have the same format as questions.
 */
interface QuestionsForCustomer {
  questions: Map<string, CustomerQuestion>
  ask: (question: CustomerQuestion) => void
  withdraw: (id: string) => void
  /**
   * Adds actions that the customer can always choose, e.g. placing an order. `list` returns them. It is called each time the
   * customer opens the page.
   */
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

/** Returns a sample customer who can order from a shop. If the shop has no customers, returns a customer of another shop. */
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
 * Web page at `/sandbox/customer` that simulates a customer's phone. Developers use it to pay, answer questions and place orders
 * in the customer's place.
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
