import { shallowRef } from 'vue'
import { taken } from '@/api/reply'
import { commonToolsChanged, getShopCommon, setShopCommon } from '@/areas/shell/api/upms'
import type { CommonTool, ToolMenuGroup } from '@/areas/shell/api/upms'
import { tell } from '@/components/useAction'
import { useRecord } from '@/components/useRecord'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'

/** So many have room on the workbench. */
export const MOST = 10

/**
 * The tools that the user has chosen for the workbench. A tap shows at once and covers nothing, so that ten can follow each
 * other; one save at a time takes along whatever has been tapped since the one before.
 */
export function useCommonTools() {
  const chosen = shallowRef<readonly CommonTool[]>([])
  /** What the back end has, as far as it is known. */
  let stored = chosen.value
  let isSaving = false

  const answer = useRecord<readonly CommonTool[]>(
    async () => ({ data: (await taken(getShopCommon({ current: 1, size: 20 })))?.records ?? [] }),
    {
      keep(tools = []) {
        if (!isSaving) chosen.value = stored = tools
      },
    },
  )

  async function save(tools: readonly CommonTool[]) {
    chosen.value = tools
    if (isSaving) return
    isSaving = true
    try {
      while (stored !== chosen.value) {
        const sent = chosen.value
        await taken(setShopCommon(sent.map(({ id, sort }, at) => ({ menuId: id, stor: sort ?? at + 1 }))))
        stored = sent
      }
      toast(t('shopTools.successfully'), { place: 'bottom' })
    } catch (failure) {
      chosen.value = stored
      tell(failure)
    }
    isSaving = false
    commonToolsChanged.emit()
    await answer.load()
  }

  const isCommon = ({ id }: { id: string }) => chosen.value.some((tool) => tool.id === id)

  function addCommon(tool: ToolMenuGroup['children'][number]) {
    const { length } = chosen.value
    if (length >= MOST) toast(t('shopTools.commonToolsConunt'))
    else if (isCommon(tool)) toast(t('shopTools.alreadyTools'))
    else void save([...chosen.value, { ...tool, name: tool.label, sort: length + 1 }])
  }

  const removeCommon = ({ id }: CommonTool) => void save(chosen.value.filter((tool) => tool.id !== id))

  return { answer, chosen, isCommon, addCommon, removeCommon }
}
