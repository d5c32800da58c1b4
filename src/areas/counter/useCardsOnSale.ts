import { computed, reactive, shallowRef } from 'vue'
import { unwrap } from '@/api/reply'
import { usePagedList } from '@/components/requests/usePagedList'
import { hasPermission } from '@/store/globalData'
import { getCardType } from './api/cards'
import type { SaleCard } from './api/cards'
import { cardKinds } from './records/cardKinds'
import type { CardKind } from './records/cardKinds'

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

  /** Index of the selected card. Stays the same when another card type is shown. */
  const place = shallowRef(0)
  const card = computed(() => (list.loading === 'anew' ? undefined : list.rows[place.value]))

  return reactive({
    kinds,
    kind,
    pickKind: (picked: number) => void (type.value = picked),
    list,
    card,
    pick: (picked: OfferedCard) => void (place.value = list.rows.findIndex(({ id }) => id === picked.id)),
  })
}

export type CardsOnSale = ReturnType<typeof useCardsOnSale>
