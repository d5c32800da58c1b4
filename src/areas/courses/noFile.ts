import { watch } from 'vue'
import { unwrap } from '@/api/reply'
import { getUserFile } from '@/areas/health/api/files'
import type { CaredCustomer } from '@/areas/health/records/customerFile'
import type { Loaded } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { backSoon } from '@/platform/router'

export const noFile = '档案不存在'

/** A student may have none to ask for. */
export const findFile = async (id: string | undefined): Promise<CaredCustomer | null> =>
  id ? await unwrap(getUserFile(id)) : null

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
