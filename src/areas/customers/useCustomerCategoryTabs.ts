import { computed, ref, shallowRef } from 'vue'
import { unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import type { CustomerCategory } from './records/customer'

/** Provides the category tabs of a customer list. The categories are loaded together with the first page of customers. */
export function useCustomerCategoryTabs(
  loadCategories: () => Promise<ReplyEnvelope<CustomerCategory[] | null>>,
) {
  const categories = shallowRef<readonly CustomerCategory[]>([])

  /** Returns the category of a tab, or undefined if there isn't one. */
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
