import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { requireSingleShopId } from '@/api/chosenShop'
import { getPage } from '@/areas/goods/api/goods'
import { getGoodslabel } from '@/areas/goods/api/shopCategory'
import { useCategoryId } from '@/components/pickers/useCategoryId'
import { noneYetText } from '@/components/requests/fixes'
import { reloadChoices, choiceRows, useChoices } from '@/components/requests/useChoices'
import { usePagedList } from '@/components/requests/usePagedList'

export type GoodsTab = 'all' | 'byCategory' | 'services'

/** Manages the list of goods on sale. For the next customer, the selected tab and category stay the same. */
export function useGoodsOnSale() {
  const tab = shallowRef<GoodsTab>('all')
  const hasCategories = computed(() => tab.value === 'byCategory')

  const shopCategories = useChoices(getGoodslabel)
  /** The shop's categories and an option for all goods, because some goods don't have a category. */
  const categories = computed(() => [{ id: '', name: '全部' }, ...choiceRows(shopCategories)])
  const categoryId = useCategoryId(() => categories.value)
  const categoryFirst = computed(() => (hasCategories.value && categoryId.value) || undefined)

  const searchName = ref('')
  // A search by name covers all categories, so the selected category is cleared.
  watch(searchName, (name) => name && (categoryId.value = ''))

  const list = usePagedList({
    load: (page) => getPage({ shelf: 1, verifyStatus: 1, shopId: requireSingleShopId(), ...page }),
    size: 8,
    filter: () => ({
      ...(categoryFirst.value && { categoryFirst: categoryFirst.value }),
      ...(tab.value === 'services' && { goodsType: 2 }),
      ...(searchName.value && { name: searchName.value }),
    }),
    reloadOn: [tab, categoryFirst],
  })

  /** Text of the empty list. Undefined if only the selected category or the search has no goods. */
  const emptyText = computed(() => {
    if (categoryFirst.value || searchName.value) return undefined
    return noneYetText(tab.value === 'services' ? '在售服务商品，请添加并审核' : '在售商品，请添加并审核')
  })

  return reactive({
    emptyText,
    tab,
    hasCategories,
    categories,
    categoryId,
    searchName,
    list,
    /** Key of the first visible row, used to restore the scroll position. */
    topRowKey: undefined as string | undefined,
    /** Reloads the goods and clears the search text. Called each time the list opens. */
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
