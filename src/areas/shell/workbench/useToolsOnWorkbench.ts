import { unwrap } from '@/api/reply'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { isUserOfKind } from '@/store/service'
import type { SysUser } from '@/store/service'
import { commonToolsChanged, GetMenu, getShopCommon } from '../api/upms'
import type { CommonTool } from '../api/upms'

/**
 * The tools on the workbench: those that the user has chosen, and for an agent the whole menu. Another page changes the
 * choice, so they are asked for on every return.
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
