/*
 * Asks the user to confirm, then saves the opposite of the state in the row passed in, so a
 * running activity is sent with `enable` 0.
 */
import { taken } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import { useAction } from '@/components/asking/useAction'
import { confirm, toast } from '@/platform/dialogs'

/** Starts or closes an activity of a list, whichever it isn't. */
export function useSwitching(
  putObj: (row: { id: string; enable: 0 | 1 }) => Promise<ReplyEnvelope>,
  done: () => void,
) {
  return useAction(async ({ id, enable }: { id: string; enable?: Switch }, name: string) => {
    const isRunning = isOn(enable)
    const deed = isRunning ? '关闭' : '启用'
    if (!(await confirm(`“${name}”\n确定要${deed}吗?`, deed))) return
    // If this rejects, `done` and the success message are both skipped.
    await taken(putObj({ id, enable: isRunning ? 0 : 1 }))
    done()
    toast('操作成功', { icon: 'success' })
  }).act
}
