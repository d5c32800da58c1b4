import { requireShopId } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import type { MergeRules } from '@/common/merge'
import { createGuardedRead } from '@/components/forms/createGuardedRead'
import { useDraft } from '@/components/forms/useDraft'
import { useAction } from '@/components/requests/useAction'
import { toast } from '@/platform/dialogs'
import { backSoon } from '@/platform/router'
import { getShopSetting, saveOrUpdate } from './api/settings'
import type { SettingIdent } from './api/settings'

/**
 * A form for one block of a shop's settings. Saving replaces what is stored, so there is nothing to save until the block has
 * been read. `fresh` stands for that of a shop that has none yet.
 */
export function useSettingBlock<Block extends object>(
  ident: SettingIdent,
  chosen: () => string | undefined,
  fresh: Block,
  rules?: MergeRules,
) {
  /** The shop whose block has been read: there it is saved, too. */
  let shopId = ''
  const readBlock = createGuardedRead(() => unwrap(getShopSetting<Block>({ shopId, ident })))
  const block = useDraft<Block>(async () => {
    shopId ||= requireShopId(chosen())
    return (await readBlock()) ?? structuredClone(fresh)
  }, rules)

  /** `read` makes what is stored of what the form has. A shop may have been opened or closed while it was filled in. */
  const { act: save, busy } = useAction(async (read: (edited: Block) => Block = (edited) => edited) => {
    const data = JSON.stringify(read(await block.latest()))
    await unwrap(saveOrUpdate({ shopId, ident, data }))
    toast('操作成功')
    await backSoon(1000)
  })
  return { block, save, busy }
}
