import { toast } from '@/platform/dialogs'

export const notAvailableText = '功能开发中，敬请期待'

/** The answer of a control that has nothing behind it so far. */
export const showNotAvailable = () => toast(notAvailableText)
