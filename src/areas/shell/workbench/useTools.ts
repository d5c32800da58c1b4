import { isKind } from '@/store/service'
import { shallowRef } from 'vue'
import { onShow } from '@/platform/router'
import type { SysUser } from '@/store/service'
import { GetMenu, getShopCommon } from '../api/upms'
import type { CommonTool } from '../api/upms'

/**
 * The tools on the workbench: those that the user has chosen, and for an agent the whole menu. Another page changes the
 * choice, so they are asked for on every return.
 */
export function useTools(user: SysUser) {
  const tools = shallowRef<readonly CommonTool[]>()

  async function load() {
    try {
      if (isKind(user, 'agent')) {
        const { code, data } = await GetMenu()
        if (code === 0) tools.value = data?.flatMap(({ children }) => children ?? [])
      } else {
        const { code, data } = await getShopCommon({ current: 1, size: 20 })
        if (code === 0) tools.value = data?.records
      }
    } finally {
      tools.value ??= []
    }
  }
  onShow(load)
  return tools
}
