import { distributionRequest } from '@/api/clients/distribution'
import type { DistributionReply } from '@/api/clients/distribution'
import { path } from '@/common/query'
import type { CardBalanceChange, CardBalanceInFen, PutOnCard, SpentFromCard } from '../records/cardAsset'

/** A customer's card: `id` is that of his own, not of the card product. */
interface HeldCard {
  id: string
  userId: string
}

export const getCardAsset = ({ id, userId }: HeldCard): Promise<DistributionReply<CardBalanceInFen | null>> =>
  distributionRequest(path`/das/admin/asset/${userId}/info/${id}`)

/** The service fixes how many stand on a page. */
export const getCardAssetHistory = ({
  id,
  userId,
  valueType,
  page,
}: HeldCard & { valueType: PutOnCard | SpentFromCard; page: number }): Promise<
  DistributionReply<{ records?: CardBalanceChange[] | null; count?: number } | null>
> => distributionRequest(path`/das/admin/asset/history/${userId}/${id}?valueType=${valueType}&page=${page}`)
