import { findInPagedList } from '@/api/pagedLists'
import { unwrap } from '@/api/reply'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { useAction } from '@/components/requests/useAction'
import { confirm, toast } from '@/platform/dialogs'

/**
 * Returns a function that enables a disabled activity and disables an enabled one. Loads the activity again before saving, so
 * that changes by colleagues are kept.
 */
export function useActivityToggle<Row extends { id: string; enable?: Switch }>(
  loadPage: (page: Page, row: Row) => Promise<ReplyEnvelope<PagedReply<Row>>>,
  save: (row: Row) => Promise<ReplyEnvelope>,
  onDone: () => void,
): (row: Row, name: string) => Promise<void> {
  return useAction(async (row: Row, name: string) => {
    const isRunning = isOn(row.enable)
    const label = isRunning ? '关闭' : '启用'
    if (!(await confirm(`“${name}”\n确定要${label}吗?`, label))) return
    const now = await tryLoadBeforeAction(() => findInPagedList(row.id, (page) => loadPage(page, row)))
    await unwrap(save({ ...(now ?? row), enable: isRunning ? 0 : 1 }))
    onDone()
    toast('操作成功', { icon: 'success' })
  }).act
}
