import { requireShopId } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import { rejectEmptyAfterData } from '@/components/forms/rejectEmptyAfterData'
import { useDraft } from '@/components/forms/useDraft'
import { useAction } from '@/components/requests/useAction'
import { toast } from '@/platform/dialogs'
import { backAfterDelay } from '@/platform/router'
import { getShopSetting, saveOrUpdate } from './api/settings'
import type { SettingIdent } from './api/settings'

/**
 * State of a form for one block of a shop's settings. The form can only be saved after the block has loaded, because saving
 * replaces the whole block. `newBlock` is used if the shop has no such block yet.
 */
export function useSettingBlockForm<Block extends object>(
  ident: SettingIdent,
  getShopId: () => string | undefined,
  newBlock: Block,
  mergeRules?: MergeRules,
) {
  /** Id of the shop whose block was loaded. The block is saved for this shop, even if the user selects another one. */
  let shopId = ''
  const readBlock = rejectEmptyAfterData(() => unwrap(getShopSetting<Block>({ shopId, ident })))
  const block = useDraft<Block>(async () => {
    shopId ||= requireShopId(getShopId())
    return (await readBlock()) ?? deepCopy(newBlock)
  }, mergeRules)

  /**
   * Saves the block. `toPayload` converts the form to the stored format. The stored block is read again first, because a
   * colleague may have changed it in the meantime.
   */
  const { act: save, busy } = useAction(async (toPayload: (edited: Block) => Block = (edited) => edited) => {
    const data = JSON.stringify(toPayload(await block.latest()))
    await unwrap(saveOrUpdate({ shopId, ident, data }))
    toast('操作成功')
    await backAfterDelay(1000)
  })
  return { block, save, busy }
}
