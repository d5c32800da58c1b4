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

/** So many have room on the workbench. */
export const MAX_COMMON_TOOLS = 10

type Tools = readonly CommonTool[]
type ToolsChange = (tools: Tools) => Tools

/**
 * The tools that the user has chosen for the workbench. A tap shows at once and covers nothing, so that ten can follow each
 * other; one save at a time takes along whatever has been tapped since the one before.
 */
export function useWorkbenchToolSelection() {
  /** What the back end has, as far as it is known. */
  const stored = shallowRef<Tools>([])
  /** What the user has tapped since, the oldest first. */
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
        // They are saved as a whole, with what the user has changed on another phone.
        stored.value = await read()
        const tools = applyChanges(sent)
        await unwrap(setShopCommon(tools.map(({ id, sort }, at) => ({ menuId: id, stor: sort ?? at + 1 }))))
        stored.value = tools
      } catch (error) {
        // Which of them is refused shows when they go one by one.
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
