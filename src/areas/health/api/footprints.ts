import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Footprint } from '../records/footprint'

/** An empty type stands for all of them. */
export const footprint = (
  params: Page & { userId: string; isTrusted: true; type: '' },
): Promise<ReplyEnvelope<PagedReply<Footprint> | null>> =>
  restRequest({ url: '/mall/userfootprint/page', params })
