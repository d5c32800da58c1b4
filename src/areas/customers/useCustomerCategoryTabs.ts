import { computed, ref, shallowRef } from 'vue'
import { unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import type { CustomerCategory } from './records/customer'

/** The tabs of a list of customers. They come with its first page, which is that of a tab. */
export function useCustomerCategoryTabs(
  loadCategories: () => Promise<ReplyEnvelope<CustomerCategory[] | null>>,
) {
  const categories = shallowRef<readonly CustomerCategory[]>([])

  /** The category behind a tab, if there is any. */
  async function categoryAt(place: number) {
    if (!categories.value.length) categories.value = (await unwrap(loadCategories())) ?? []
    return categories.value[place]
  }

  return {
    tab: ref(0),
    entries: computed(() => categories.value.map(({ name: label }, value) => ({ value, label }))),
    categoryAt,
  }
}
