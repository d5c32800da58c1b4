import { confirm } from '@/platform/dialogs'

/** Figures that contradict each other may be a slip, or what the user wants: he is asked. Without a doubt it goes on. */
export const isMeant = async (doubt: string | false, deed = '保存'): Promise<boolean> =>
  !doubt || confirm(`${doubt}，确定要${deed}吗？`, deed)
