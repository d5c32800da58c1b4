import { requireShopId } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import type { MergeRules } from '@/common/merge'
import { rejectEmptyAfterData } from '@/components/forms/rejectEmptyAfterData'
import { useDraft } from '@/components/forms/useDraft'
import { useAction } from '@/components/requests/useAction'
import { toast } from '@/platform/dialogs'
import { backAfterDelay } from '@/platform/router'
import { getShopSetting, saveOrUpdate } from './api/settings'
import type { SettingIdent } from './api/settings'

/**
 * A form for one block of a shop's settings. Saving replaces what is stored, so there is nothing to save until the block has
 * been read. `newBlock` is the block of a shop that has none yet.
 */
export function useSettingBlockForm<Block extends object>(
  ident: SettingIdent,
  getShopId: () => string | undefined,
  newBlock: Block,
  mergeRules?: MergeRules,
) {
  /** The shop whose block has been read: there it is saved, too. */
  let shopId = ''
  const readBlock = rejectEmptyAfterData(() => unwrap(getShopSetting<Block>({ shopId, ident })))
  const block = useDraft<Block>(async () => {
    shopId ||= requireShopId(getShopId())
    return (await readBlock()) ?? structuredClone(newBlock)
  }, mergeRules)

  /** `toPayload` turns the form into the stored block. A shop may have been opened or closed while it was filled in. */
  const { act: save, busy } = useAction(async (toPayload: (edited: Block) => Block = (edited) => edited) => {
    const data = JSON.stringify(toPayload(await block.latest()))
    await unwrap(saveOrUpdate({ shopId, ident, data }))
    toast('操作成功')
    await backAfterDelay(1000)
  })
  return { block, save, busy }
}
