import { toast } from '@/platform/dialogs'

export const notAvailableText = '功能开发中，敬请期待'

/** Shows a toast for a button whose feature doesn't exist yet. */
export const showNotAvailable = () => toast(notAvailableText)
