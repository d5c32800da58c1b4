import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { currentShopId } from '@/api/chosenShop'
import { getPage } from '@/areas/goods/api/goods'
import { getGoodslabel } from '@/areas/goods/api/shopCategory'
import { reloadChoices, choiceRows, useChoices } from '@/components/requests/useChoices'
import { usePagedList } from '@/components/requests/usePagedList'

export type GoodsTab = 'all' | 'byCategory' | 'services'

/** The goods that the counter sells. They outlive its customers: the next one finds them open where they were left. */
export function useGoodsOnSale() {
  const tab = shallowRef<GoodsTab>('all')
  const hasCategories = computed(() => tab.value === 'byCategory')

  const shopCategories = useChoices(getGoodslabel)
  /** Some goods are in no category. */
  const categories = computed(() => [{ id: '', name: '全部' }, ...choiceRows(shopCategories)])
  const categoryId = shallowRef('')
  const categoryIndex = computed({
    get: () =>
      Math.max(
        categories.value.findIndex(({ id }) => id === categoryId.value),
        0,
      ),
    set: (at) => void (categoryId.value = categories.value[at]!.id),
  })
  const categoryFirst = computed(
    () => (hasCategories.value && categories.value[categoryIndex.value]!.id) || undefined,
  )

  const searchName = ref('')
  // Whoever looks for a name need not know where it belongs.
  watch(searchName, (name) => name && (categoryId.value = ''))

  const list = usePagedList({
    load: (page) => getPage({ shelf: 1, verifyStatus: 1, shopId: currentShopId(), ...page }),
    size: 8,
    filter: () => ({
      ...(categoryFirst.value && { categoryFirst: categoryFirst.value }),
      ...(tab.value === 'services' && { goodsType: 2 }),
      ...(searchName.value && { name: searchName.value }),
    }),
    reloadOn: [tab, categoryFirst],
  })

  return reactive({
    tab,
    hasCategories,
    categories,
    categoryIndex,
    searchName,
    list,
    /** The goods that were being read, by their key. */
    topRowKey: undefined as string | undefined,
    /** Brings what has changed since. What was searched for was for the last customer. */
    reload() {
      reloadChoices(shopCategories)
      const wasSearched = searchName.value
      searchName.value = ''
      if (wasSearched) list.reload()
      else list.refresh()
    },
  })
}

export type GoodsOnSale = ReturnType<typeof useGoodsOnSale>
