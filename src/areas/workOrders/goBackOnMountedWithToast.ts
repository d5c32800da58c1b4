import { onMounted } from 'vue'
import { toast } from '@/platform/dialogs'
import { back } from '@/platform/router'

/** Closes the current page right after it has opened, and shows the reason. Used if the user can't use the page. */
export const goBackOnMountedWithToast = (reason: string) =>
  onMounted(() => {
    back()
    toast(reason)
  })
