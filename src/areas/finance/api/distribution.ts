import { walletRequest } from '@/api/clients/distribution'

/** The service's pages: with the word whether one is the last. */
export interface DistributionPage<Row> {
  records?: Row[] | null
  end?: boolean | null
}

/** What pages and lists ask the distribution service for. */
export const getFromDistributionService = async <Data>(
  path: string,
): Promise<{ data: Awaited<Data> | null }> => ({
  data: await walletRequest<Data | null>(`/das${path}`),
})
