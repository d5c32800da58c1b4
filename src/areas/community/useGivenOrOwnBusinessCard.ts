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

/** The card that an address names; one that names none means the user's own. */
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
    // Any refusal reads as if there were none yet, but for one that is shown already.
    if (isOwn() && isCardRefused(reply) && !card.data) return { data: null }
    const { info, ...more } = checkReply(reply).data ?? {}
    return { data: info && { info, ...more } }
  })

  /** Anybody can write the owner's id into an address, so the card has the last word. */
  function canEdit() {
    const owner = card.data?.info.user_id
    return isOwn() && (isEmpty(owner) || isMe(owner))
  }
  return { card, isOwn, canEdit }
}
