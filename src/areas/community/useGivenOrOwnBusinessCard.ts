import { requireSingleShopIdIfAny, shownShopId } from '@/api/chosenShop'
import { checkReply } from '@/api/reply'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Query } from '@/common/query'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { getUser } from '@/store/service'
import { isCardRefused, showCardDetail } from './api/cards'
import type { ShownCard } from './records/card'

/** Loads the business card whose id is in the page's address. Without an id, loads the user's own card. */
export function useGivenOrOwnBusinessCard({ card_id = '', user_id = '' }: Query): {
  card: Readonly<Loaded<ShownCard>>
  isOwn: () => boolean
  canEdit: () => boolean
} {
  const isMe = (id: Code) => is(id, getUser()?.id ?? '')
  const isOwn = () => isMe(user_id) || !(card_id || user_id)

  const card = useRecord<ShownCard>(async () => {
    const who = card_id
      ? { shop_id: shownShopId() ?? '', id: card_id }
      : { shop_id: requireSingleShopIdIfAny(), user_id: getUser()?.id ?? '' }
    const reply = await showCardDetail(who)
    // If the back end refuses the request, the user usually has no card yet, so no error is shown. If a card is already on the
    // page, the refusal is a real error.
    if (isOwn() && isCardRefused(reply) && !card.data) return { data: null }
    const { info, ...more } = checkReply(reply).data ?? {}
    return { data: info && { info, ...more } }
  })

  /**
   * Whether the user can edit the card. Compares the user with the owner stored in the card, because the id in the page's address
   * can be manipulated.
   */
  function canEdit() {
    const owner = card.data?.info.user_id
    return isOwn() && (isEmpty(owner) || isMe(owner))
  }
  return { card, isOwn, canEdit }
}
