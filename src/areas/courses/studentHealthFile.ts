import { watch } from 'vue'
import { unwrap } from '@/api/reply'
import { getUserFile } from '@/areas/health/api/files'
import type { HealthFileDetail } from '@/areas/health/records/healthFile'
import type { Loaded } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { backAfterDelay } from '@/platform/router'

export const fileMissingText = '档案不存在'

/** A student may have none to ask for. */
export const findHealthFile = async (id: string | undefined): Promise<HealthFileDetail | null> =>
  id ? await unwrap(getUserFile(id)) : null

/** A page about a health file that is gone says so, and closes. */
export const useGoBackIfFileMissing = (file: Readonly<Loaded<unknown>>) =>
  watch(
    () => file.isEmpty,
    (isGone) => {
      if (!isGone) return
      toast(fileMissingText)
      void backAfterDelay(1000)
    },
  )
