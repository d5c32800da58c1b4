import { walletRequest } from '@/api/clients/distribution'

/** Page of a list from the distribution service, which manages agents and their commissions. `end` is true for the last page. */
export interface DistributionPage<Row> {
  records?: Row[] | null
  end?: boolean | null
}

export const getFromDistributionService = async <Data>(
  path: string,
): Promise<{ data: Awaited<Data> | null }> => ({
  data: await walletRequest<Data | null>(`/das${path}`),
})
