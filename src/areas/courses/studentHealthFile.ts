import { watch } from 'vue'
import { unwrap } from '@/api/reply'
import { getUserFile } from '@/areas/health/api/files'
import type { HealthFileDetail } from '@/areas/health/records/healthFile'
import type { Loaded } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { backAfterDelay } from '@/platform/router'

export const fileMissingText = '档案不存在'

/** Loads a student's health file. Returns null if the student doesn't have one. */
export const findHealthFile = async (id: string | undefined): Promise<HealthFileDetail | null> =>
  id ? await unwrap(getUserFile(id)) : null

/** Shows a message and closes the page if the health file doesn't exist. */
export const useGoBackIfFileMissing = (file: Readonly<Loaded<unknown>>) =>
  watch(
    () => file.isEmpty,
    (isGone) => {
      if (!isGone) return
      toast(fileMissingText)
      void backAfterDelay(1000)
    },
  )
