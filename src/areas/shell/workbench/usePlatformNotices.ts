import { computed } from 'vue'
import type { ComputedRef } from 'vue'
import { useRecord } from '@/components/requests/useRecord'
import { open } from '@/platform/router'
import { getNoticePage } from '../api/notices'

/** Loads the latest notices of the platform. `titles` is undefined while the notices are loading. */
export function usePlatformNotices(): {
  titles: ComputedRef<string[] | undefined>
  openNotice: (at: number) => void
} {
  const page = useRecord(() => getNoticePage({ current: 1, size: 20 }), { refreshOnShow: true })
  const notices = computed(() => page.data?.records ?? (page.isEmpty || page.failure ? [] : undefined))
  const titles = computed(() => notices.value?.map(({ title }) => title))
  const openNotice = (at: number) =>
    open('adminPackage/pages/article/article-info/index', { noticeId: notices.value?.[at]?.id })
  return { titles, openNotice }
}
