import { computed, shallowRef } from 'vue'
import { isRefusal, unwrap } from '@/api/reply'
import { commonToolsChanged, getShopCommon } from '@/areas/shell/api/upms'
import type { CommonTool } from '@/areas/shell/api/upms'
import { showFailure } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'
import { setShopCommon } from './api/commonTools'
import type { ToolMenuGroup } from './api/commonTools'

/** Maximum number of tools on the workbench. */
export const MAX_COMMON_TOOLS = 10

type Tools = readonly CommonTool[]
type ToolsChange = (tools: Tools) => Tools

/**
 * State of the tools that the user has chosen for the workbench. A tap takes effect at once and doesn't block the page. Taps
 * during a save are collected and saved together afterwards.
 */
export function useWorkbenchToolSelection() {
  /** Tools that the back end had stored at the last load or save. */
  const stored = shallowRef<Tools>([])
  /** Changes that aren't saved yet, oldest first. */
  const changes = shallowRef<readonly ToolsChange[]>([])
  const applyChanges = (made: readonly ToolsChange[]) =>
    made.reduce((tools, change) => change(tools), stored.value)
  const chosen = computed(() => applyChanges(changes.value))

  const read = async (): Promise<Tools> =>
    (await unwrap(getShopCommon({ current: 1, size: 20 })))?.records ?? []
  const answer = useRecord<Tools>(async () => ({ data: await read() }), {
    onData(tools = []) {
      if (!changes.value.length) stored.value = tools
    },
  })

  async function change(latest: ToolsChange) {
    changes.value = [...changes.value, latest]
    if (changes.value.length > 1) return
    let atOnce = Infinity
    let failure: unknown
    while (changes.value.length) {
      const sent = changes.value.slice(0, atOnce)
      try {
        // The selection is saved as a whole, so first load the changes that the user has made on another phone.
        stored.value = await read()
        const tools = applyChanges(sent)
        await unwrap(setShopCommon(tools.map(({ id, sort }, at) => ({ menuId: id, stor: sort ?? at + 1 }))))
        stored.value = tools
      } catch (error) {
        // If several changes are refused together, they are sent one by one to find the invalid change.
        if (isRefusal(error) && sent.length > 1) {
          atOnce = 1
          continue
        }
        failure = error
        if (!isRefusal(error)) changes.value = []
      }
      changes.value = changes.value.slice(sent.length)
    }
    if (failure) showFailure(failure)
    else toast(t('shopTools.successfully'), { place: 'bottom' })
    commonToolsChanged.emit()
    await answer.load()
  }

  const isCommon = ({ id }: { id: string }) => chosen.value.some((tool) => tool.id === id)

  function addCommon(tool: ToolMenuGroup['children'][number]) {
    if (chosen.value.length >= MAX_COMMON_TOOLS) toast(t('shopTools.commonToolsConunt'))
    else if (isCommon(tool)) toast(t('shopTools.alreadyTools'))
    else void change((tools) => [...tools, { ...tool, name: tool.label, sort: tools.length + 1 }])
  }

  const removeCommon = ({ id }: CommonTool) => void change((tools) => tools.filter((tool) => tool.id !== id))

  return { answer, chosen, isCommon, addCommon, removeCommon }
}
