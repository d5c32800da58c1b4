import { html } from 'hono/html'
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { htmlResponse } from '../../framework/replies.ts'
import { newId } from '../../framework/values.ts'

const states = { new: '待审核', admitted: '已通过', refused: '已拒绝' }

/** An application that the platform has to review, e.g. for a new shop or a course. */
interface Application {
  id: string
  /** Kind of application, e.g. "技师" for a technician. */
  kind: string
  name: string
  phone: string
  state: keyof typeof states
  /** Carries out the approval, e.g. creates the applicant's account. */
  admit: () => void
  refuse?: () => void
}

/**
 * Creates the list of applications that the platform has to review. The app has no page for these reviews, so the local back end
 * has its own page.
 */
export function createPlatformReviewQueue() {
  const applications: Application[] = []
  return {
    applications,
    /** Adds an application. Replaces an earlier application with the same id, so that only the latest version is reviewed. */
    file({ id = newId(), ...application }: Omit<Application, 'id' | 'state'> & { id?: string }) {
      const before = applications.findIndex((one) => one.id === id)
      if (before >= 0) applications.splice(before, 1)
      applications.unshift({ ...application, id, state: 'new' })
    },
    /** Whether there is a pending or approved application of this kind with this phone number. */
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

/** Endpoints of the page `/sandbox/office`, where a developer approves or refuses applications in the browser. */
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
