import { toast } from '@/platform/dialogs'

/** The answer of every control on these pages that has nothing behind it so far. */
export const notYet = () => toast('功能开发中，敬请期待')
