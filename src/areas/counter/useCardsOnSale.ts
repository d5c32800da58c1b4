import { computed, reactive, shallowReactive, shallowRef, watch } from 'vue'
import { unwrap } from '@/api/reply'
import { usePagedList } from '@/components/requests/usePagedList'
import { hasPermission } from '@/store/globalData'
import { getCardType } from './api/cards'
import type { SaleCard } from './api/cards'
import { cardKinds } from './records/cardKinds'
import type { CardKind } from './records/cardKinds'
import type { CardType } from './records/memberCard'

export type OfferedCard = SaleCard & Pick<CardKind, 'scene'>

/** Manages the list of cards on sale, filtered by type, and the card selected for a sale. */
export function useCardsOnSale() {
  const kinds = computed(() => cardKinds.filter(({ right }) => hasPermission(right)))
  const type = shallowRef(0)
  const kind = computed(() => kinds.value.find((one) => one.type === type.value) ?? kinds.value[0])

  const list = usePagedList({
    async load({ current: page, size }) {
      if (!kind.value) return { data: { records: [] as OfferedCard[] } }
      const { scene, type } = kind.value
      const data = await unwrap(getCardType({ page, size, type }))
      return { data: { ...data, records: data?.records?.map((card) => ({ ...card, scene })) } }
    },
    size: 1000,
    reloadOn: kind,
  })

  /** The selected card of each type, with its price at that time. */
  const picked = shallowReactive<Partial<Record<CardType, OfferedCard>>>({})
  const pickedCard = computed(() => kind.value && picked[kind.value.type])
  /** Undefined if the selected card is no longer on sale or has another price, so that the user has to select a card again. */
  const card = computed(() =>
    list.rows.find(({ id, price }) => id === pickedCard.value?.id && price === pickedCard.value.price),
  )
  /** Position of the last selected card. When another card type is first shown, the card at this position is selected. */
  let place = 0
  function pick(one: OfferedCard) {
    picked[kind.value!.type] = one
    place = list.rows.indexOf(one)
  }
  watch(
    () => list.loading,
    (_, before) => {
      if (before === 'anew' && kind.value) picked[kind.value.type] ??= list.rows[place]
    },
  )

  return reactive({
    kinds,
    kind,
    pickKind: (picked: number) => void (type.value = picked),
    list,
    pickedCard,
    card,
    pick,
  })
}

export type CardsOnSale = ReturnType<typeof useCardsOnSale>
