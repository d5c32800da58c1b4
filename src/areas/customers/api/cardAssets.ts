import { distributionRequest } from '@/api/clients/distribution'
import type { DistributionReply } from '@/api/clients/distribution'
import { path } from '@/common/query'
import type { CardBalanceChange, CardBalanceInFen, PutOnCard, SpentFromCard } from '../records/cardAsset'

/** Identifies a card that a customer owns. `id` is the id of this single card, not of the card type that the shop sells. */
interface HeldCard {
  id: string
  userId: string
}

export const getCardAsset = ({ id, userId }: HeldCard): Promise<DistributionReply<CardBalanceInFen | null>> =>
  distributionRequest(path`/das/admin/asset/${userId}/info/${id}`)

/** Loads the changes of a card's balance. The back end determines the number of rows per page. */
export const getCardAssetHistory = ({
  id,
  userId,
  valueType,
  page,
}: HeldCard & { valueType: PutOnCard | SpentFromCard; page: number }): Promise<
  DistributionReply<{ records?: CardBalanceChange[] | null; count?: number } | null>
> => distributionRequest(path`/das/admin/asset/history/${userId}/${id}?valueType=${valueType}&page=${page}`)
