import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Footprint } from '../records/footprint'

/** Loads a customer's activities in the mall, e.g. viewed and bought goods. An empty `type` includes all types. */
export const footprint = (
  params: Page & { userId: string; isTrusted: true; type: '' },
): Promise<ReplyEnvelope<PagedReply<Footprint> | null>> =>
  restRequest({ url: '/mall/userfootprint/page', params })
