import { shallowRef } from 'vue'
import type { SysUser } from '@/store/service'
import { GetMenu, getShopCommon } from '../api/upms'
import type { CommonTool } from '../api/upms'

/** The tools on the workbench: those that the user has chosen, and for an agent the whole menu. */
export function useTools(user: SysUser) {
  const tools = shallowRef<readonly CommonTool[]>()

  async function ask(): Promise<readonly CommonTool[]> {
    if (String(user.type) === '4') {
      const { code, data } = await GetMenu()
      return code === 0 ? data.flatMap(({ children = [] }) => children) : []
    }
    const { code, data } = await getShopCommon({ current: 1, size: 20 })
    return code === 0 ? data.records : []
  }
  ask().then(
    (found) => (tools.value = found),
    () => (tools.value = []),
  )
  return tools
}
