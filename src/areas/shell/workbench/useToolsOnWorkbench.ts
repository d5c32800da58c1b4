import { unwrap } from '@/api/reply'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { isUserOfKind } from '@/store/service'
import type { SysUser } from '@/store/service'
import { commonToolsChanged, GetMenu, getShopCommon } from '../api/upms'
import type { CommonTool } from '../api/upms'

/**
 * Loads the tools that the user has chosen for the workbench. Agents get all tools of the menu. The tools are loaded again
 * whenever the workbench is shown, because another page can change them.
 */
export function useToolsOnWorkbench(user: SysUser): Readonly<Loaded<readonly CommonTool[]>> {
  const tools = useRecord<readonly CommonTool[]>(
    async () => ({
      data: isUserOfKind(user, 'agent')
        ? (await unwrap(GetMenu()))?.flatMap(({ children }) => children ?? [])
        : (await unwrap(getShopCommon({ current: 1, size: 20 })))?.records,
    }),
    { refreshOnShow: true },
  )
  commonToolsChanged.on(tools.load)
  return tools
}
