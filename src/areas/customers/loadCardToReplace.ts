import { ReplyError } from '@/api/reply'
import { getLatestCard } from '@/areas/counter/api/heldCards'
import type { UserCardRecord } from '@/areas/counter/records/heldCard'
import { is } from '@/common/codes'
import { loadBeforeAction, mergeLatestValues } from '@/components/requests/loadBeforeAction'

/**
 * Loads a customer's card before it is replaced. The user calculates the price difference from the card's balance, so this fails if
 * the card can't be loaded. It also fails if the card has been cancelled in the meantime.
 */
export async function loadCardToReplace(card: UserCardRecord): Promise<UserCardRecord> {
  const latest = mergeLatestValues(card, await loadBeforeAction(() => getLatestCard(card)))
  if (!is(latest.status, 1)) throw new ReplyError('原卡已失效，请返回查看')
  return latest
}
