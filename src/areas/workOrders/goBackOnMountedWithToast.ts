import { onMounted } from 'vue'
import { toast } from '@/platform/dialogs'
import { back } from '@/platform/router'

/** Leaves a page that is none for this user as soon as it has opened, and says why. */
export const goBackOnMountedWithToast = (reason: string) =>
  onMounted(() => {
    back()
    toast(reason)
  })
