import { html } from 'hono/html'
import type { EndpointGroup } from '../../app.ts'
import { refuse } from '../../framework/refusal.ts'
import { htmlResponse } from '../../framework/replies.ts'
import { newId } from '../../framework/values.ts'

const states = { new: '待审核', admitted: '已通过', refused: '已拒绝' }

/** What somebody has applied for, handed in or confirmed, and what becomes of it. */
interface Application {
  id: string
  /** As what, such as "技师", or what it is. */
  kind: string
  name: string
  phone: string
  state: keyof typeof states
  /** Opens the account, for example, and all that goes with it. */
  admit: () => void
  refuse?: () => void
}

/** Where the platform decides about all that waits for it. Beside the app it is the only way to see that through. */
export function createPlatformReviewQueue() {
  const applications: Application[] = []
  return {
    applications,
    /** What has an id of its own, such as a course, waits once: written anew, it is examined as it is now. */
    file({ id = newId(), ...application }: Omit<Application, 'id' | 'state'> & { id?: string }) {
      const before = applications.findIndex((one) => one.id === id)
      if (before >= 0) applications.splice(before, 1)
      applications.unshift({ ...application, id, state: 'new' })
    },
    /** Nobody applies twice for the same, unless he has been refused. */
    hasFiled: (kind: string, phone: string) =>
      applications.some((one) => one.kind === kind && one.phone === phone && one.state !== 'refused'),
  }
}

const applicationRow = ({ id, kind, name, phone, state }: Application) =>
  html`<form method="post">
    <h2>${kind} ${name}</h2>
    <p>${phone} ${states[state]}</p>
    ${
      state === 'new'
        ? html`<button formaction="/sandbox/office/${id}/admitted">通过</button>
            <button formaction="/sandbox/office/${id}/refused">拒绝</button>`
        : ''
    }
  </form>`

/** The examiner's page, in the browser at `/sandbox/office`. */
export const applicationReviewEndpoints: EndpointGroup = (api, { office: { applications } }) => {
  api.public.get('/sandbox/office', () =>
    htmlResponse(
      '平台审核',
      html`${applications.length ? applications.map(applicationRow) : html`<p>没有待审核的申请。</p>`}`,
    ),
  )
  api.public.post('/sandbox/office/:id/:state{admitted|refused}', ({ params }) => {
    const application = applications.find((one) => one.id === params.id && one.state === 'new')
    if (!application) return refuse('该申请已处理')
    if (params.state === 'admitted') application.admit()
    else application.refuse?.()
    application.state = params.state as 'admitted' | 'refused'
    return new Response(null, { status: 303, headers: { location: '/sandbox/office' } })
  })
}
