import { watch } from 'vue'
import type { Loaded } from '@/components/asking/useRecord'
import { toast } from '@/platform/dialogs'
import { backSoon } from '@/platform/router'

export const noFile = '档案不存在'

/** A page about a health file that is gone says so, and closes. */
export const useNoFile = (file: Readonly<Loaded<unknown>>) =>
  watch(
    () => file.isEmpty,
    (isGone) => {
      if (!isGone) return
      toast(noFile)
      void backSoon(1000)
    },
  )
