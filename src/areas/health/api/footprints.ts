import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply } from '@/api/reply'
import type { Footprint } from '../records/footprint'

/** An empty type stands for all of them. */
export const footprint = (params: Page & { userId: string; isTrusted: true; type: '' }) =>
  restRequest<PagedReply<Footprint> | null>({ url: '/mall/userfootprint/page', params })
