import { toast } from '@/platform/dialogs'

export const notAvailableText = '功能开发中，敬请期待'

/** Note on pages that show invented content or can't save anything, because they have no back end yet. */
export const sampleNote = '示例内容，此功能正在开发中'

/** Shows a toast for a button whose feature doesn't exist yet. */
export const showNotAvailable = () => toast(notAvailableText)
