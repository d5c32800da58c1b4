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
 * Returns an action that saves a card or a member level and then leaves the page. Cards and levels give customers benefits, e.g.
 * a discount. The action loads the definitions of these benefits first and passes them to `send`. If one of the
 * `requiredRightsTypes` is missing, nothing is saved.
 * `send` returns undefined if the response was lost but the record was saved.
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
