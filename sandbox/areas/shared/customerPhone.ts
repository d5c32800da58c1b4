import { html } from 'hono/html'
import type { Part } from '../../app.ts'
import { sendPage } from '../../frame/replies.ts'

interface Question {
  /** A new one takes the place of one with the same id. */
  id: string
  /** What it is about, and for how much, as it stands when he looks. */
  about: () => { title: string; note: string }
  /** What his buttons say, and what they do. A reason that he gives goes along. */
  answers: Record<string, { text: string; act: (reason: string) => void }>
  /** He can say why. */
  hasReason?: boolean
}

/** What customers are asked for and have not answered yet. */
export function createCustomerPhone() {
  const questions = new Map<string, Question>()
  return {
    questions,
    ask: (question: Question) => void questions.set(question.id, question),
    withdraw: (id: string) => void questions.delete(id),
  }
}

const form = ({ id, about, answers, hasReason }: Question) => {
  const { title, note } = about()
  return html`<form method="post" action="/sandbox/customer/${id}">
    <h2>${title}</h2>
    <p>${note}</p>
    ${hasReason ? html`<p><input name="reason" placeholder="原因" /></p>` : ''}
    ${Object.entries(answers).map(
      ([answer, { text }]) => html`<button name="answer" value="${answer}">${text}</button> `,
    )}
  </form>`
}

/** The customer's phone, in the browser at `/sandbox/customer`: here he pays, agrees or refuses. The newest comes first. */
export const customerPhone: Part = (api, { customerPhone: { questions, withdraw } }) => {
  const page = (shown: readonly Question[]) =>
    sendPage('顾客的手机', html`${shown.length ? shown.map(form) : html`<p>没有等待答复的事项。</p>`}`)

  api.public.get('/sandbox/customer', () => page([...questions.values()].reverse()))
  api.public.get('/sandbox/customer/:id', ({ params }) =>
    page([...questions.values()].filter(({ id }) => id === params.id)),
  )
  api.public.post('/sandbox/customer/:id', ({ params: { id = '' }, body }) => {
    const answer = questions.get(id)?.answers[String(body.answer)]
    withdraw(id)
    answer?.act(String(body.reason ?? ''))
    return new Response(null, { status: 303, headers: { location: '/sandbox/customer' } })
  })
}
