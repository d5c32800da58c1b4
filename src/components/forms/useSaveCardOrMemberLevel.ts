import type { Ref } from 'vue'
import { isSuccess, messageIn } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { getequityList } from '@/areas/counter/api/cardProducts'
import type { RightsDefinition } from '@/areas/counter/api/cardProducts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { useAction } from '@/components/requests/useAction'
import { useChoices } from '@/components/requests/useChoices'
import { showAlert, toast } from '@/platform/dialogs'
import { backAfterDelay } from '@/platform/router'

/**
 * Saves a card or a member level, which both give customers rights, and leaves the page. The back end stores these rights under
 * definitions, which `send` gets. Nothing is sent while a definition of the `requiredRightsTypes` is missing. `send` resolves with the
 * reply, or with nothing if the reply was lost but the record is stored.
 */
export function useSaveCardOrMemberLevel(
  send: (definitions: readonly RightsDefinition[]) => Promise<unknown>,
  requiredRightsTypes: readonly Code[] = [],
): { act: () => Promise<void>; busy: Ref<boolean> } {
  const definitions = useChoices(() => getequityList({ size: 30, current: 1 }))
  const isKnown = (wanted: Code) => definitions.data?.some(({ type }) => is(type, wanted))
  const complete = () => (requiredRightsTypes.every(isKnown) ? definitions.data : undefined)

  return useAction(async () => {
    if (!complete()) await runWithoutErrorMessages(definitions.load)
    const known = complete()
    if (!known) return toast(definitions.failure || '会员权益暂不可用，请稍后再试')
    const reply = await send(known)
    if (reply !== undefined && !isSuccess(Object(reply)))
      return void showAlert(messageIn(reply), { title: '操作失败！' })
    toast('操作成功')
    await backAfterDelay(1000)
  })
}
