import { computed, reactive, shallowRef } from 'vue'
import { unwrapWithSuccessToast } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { getUser } from '@/store/service'
import { changeCardAllCount, getLikeCount, getLikeList } from './api/cards'
import type { ShownCard } from './records/card'

/** Loads the likes of a business card. Each user can like a card once and can't withdraw the like. */
export function useCardLikes(card: Readonly<Loaded<ShownCard>>): {
  count: number
  isMine: boolean
  people: readonly { avatar?: string | null }[]
  add: () => Promise<void>
} {
  const cardId = () => card.data?.info.id
  const fields = () => ({
    shop_id: String(card.data?.info.shop_id ?? ''),
    card_id: cardId() ?? '',
    user_id: getUser()?.id ?? '',
  })
  const own = useRecord(() => (cardId() ? getLikeCount(fields()) : undefined), { reloadOn: cardId })
  const all = useRecord(() => (cardId() ? getLikeList(fields()) : undefined), { reloadOn: cardId })
  const isAdded = shallowRef(false)

  const count = computed(() => Number(card.data?.likeCount) || 0)
  async function add() {
    const { avatar, nickName } = getUser() ?? {}
    const who = { avatar: avatar || '', user_name: nickName || '' }
    await unwrapWithSuccessToast(changeCardAllCount({ ...fields(), ...who }))
    isAdded.value = true
    card.change({ likeCount: count.value + 1 })
  }

  return reactive({
    count,
    isMine: computed(() => isAdded.value || Number(own.data?.count) > 0),
    /** The first 14 people who have liked the card. */
    people: computed(() => all.data?.list?.slice(0, 14) ?? []),
    add,
  })
}

export type CardLikes = ReturnType<typeof useCardLikes>
