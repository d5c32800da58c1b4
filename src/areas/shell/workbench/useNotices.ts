import { computed, shallowRef } from 'vue'
import { getNoticePage } from '@/api/shopInfo'
import { open } from '@/platform/router'

/** The platform's newest notices, for the bar that shows their titles; no titles yet while they are still to come. */
export function useNotices() {
  const notices = shallowRef<readonly { id: string; title: string }[]>()
  void getNoticePage({ current: 1, size: 20 })
    .then(({ code, data }) => {
      if (code === 0) notices.value = data?.records
    })
    .finally(() => (notices.value ??= []))
  const titles = computed(() => notices.value?.map(({ title }) => title))
  const read = (at: number) =>
    open('adminPackage/pages/article/article-info/index', { noticeId: notices.value?.[at]?.id })
  return { titles, read }
}
