import { computed, reactive, shallowRef } from 'vue'
import { requireSingleShopId } from '@/api/chosenShop'
import { findInPagedList } from '@/api/pagedLists'
import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import type { MergeRules } from '@/common/merge'
import { useDraft } from '@/components/forms/useDraft'
import { useValidation } from '@/components/forms/useValidation'
import { createAddOnce } from '@/components/requests/createAddOnce'
import { useAction } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { backAfterDelay, usePage } from '@/platform/router'
import type { Activity } from './api/activities'
import { getGoods, getGoodsspu } from './api/activityGoods'
import type { ActivityForm } from './records/activityForm'

/** Names of the selected goods and SKU, as shown in the picker. */
export interface GoodsNames {
  goodsName?: string
  skuName?: string
}

/**
 * Loads the current names of an activity's goods and SKU. The stored activity contains only the ids and an old name of the goods.
 */
async function loadGoodsNames({ spuId, spuName, skuId, shopId }: Activity): Promise<GoodsNames | undefined> {
  const goods = (await unwrap(getGoods({ name: spuName ?? '', shopId })))?.find(({ id }) => is(id, spuId))
  if (!goods) return
  const { statusCode, data } = await getGoodsspu(goods.id)
  const skus = statusCode === 200 && Array.isArray(data) ? data : []
  return { goodsName: goods.name, skuName: skus.find(({ id }) => is(id, skuId))?.name }
}

/**
 * Rules for merging the user's changes with changes that a colleague has saved in the meantime. The goods and their price are merged
 * as a unit, so that a price never applies to goods for which nobody has set it.
 */
const activityMergeRules: MergeRules = {
  together: [
    ['spuId', 'skuId', 'seckillPrice', 'bargainPrice'],
    ['cutMin', 'cutMax'],
    ['validBeginTime', 'validEndTime', 'validTime'],
  ],
  related: [
    ['seckillPrice', 'limitNum'],
    ['spuId', 'skuId', 'name', 'picUrl'],
  ],
}

/** Whether an activity sells the same SKU as at least one of the other versions. */
const isSameGoods = (activity: Activity, ...versions: readonly Activity[]) =>
  versions.some(({ spuId, skuId }) => is(spuId, activity.spuId) && is(skuId, activity.skuId))

/** Returns the data and functions of an activity editor. Edits the activity whose id is in the page's URL, or a new activity. */
export function useActivityEditor<Kind extends Activity>({
  blank,
  toDraft = (stored) => ({ ...stored }),
  validate: findErrors,
  save: send,
  getPage,
}: ActivityForm<Kind>) {
  const { edit, id, shopId = '' } = usePage().query
  const isStored = Boolean(edit)

  /** The latest stored version. Undefined for a new activity. */
  let stored: Kind | null | undefined
  const record = useDraft<Kind>(async () => {
    if (!isStored) return { ...blank, shopId: requireSingleShopId() } as Kind
    stored = await findInPagedList(id, (page) => getPage({ ...page, shopId }))
    return stored && toDraft(stored)
  }, activityMergeRules)
  const activity = computed(() => record.data!)

  const found = useRecord(
    () => (record.data?.spuId ? loadGoodsNames(record.data).then((data) => ({ data })) : undefined),
    { reloadOn: () => record.before },
  )
  const picked = shallowRef<GoodsNames>()
  const names = computed(() => picked.value ?? found.data ?? { goodsName: activity.value.spuName })

  const { validate } = useValidation(() => findErrors(activity.value))
  const add = createAddOnce((page, { shopId }: Kind) => getPage({ ...page, shopId }))
  const { act: save, busy } = useAction(async () => {
    if (!validate()) return
    const latest = await record.latest()
    // False if a colleague has selected other goods in the meantime. In this case, the goods' name comes from the latest record.
    const isShown = is(latest.spuId, activity.value.spuId)
    const { name, picUrl, shareTitle } = activity.value
    const edited = {
      ...latest,
      spuName: isShown ? names.value.goodsName : latest.spuName,
      // If the user's goods replace those of a colleague, the colleague's name and picture don't fit any more.
      ...(stored && !isSameGoods(stored, record.before!, latest) && { name, picUrl, shareTitle }),
    }
    if (isStored) await unwrap(send(edited, 'put'))
    else await add(edited, () => unwrap(send(edited, 'post')))
    toast(isStored ? '修改成功' : '添加成功')
    await backAfterDelay()
  })

  return reactive({
    record,
    /** The edited activity. Only available after `record` has loaded. */
    activity,
    isStored,
    names,
    pickGoods({ id, name }: { id: string; name: string }) {
      Object.assign(activity.value, { spuId: id, spuName: name, skuId: '' })
      picked.value = { goodsName: name }
    },
    pickSku([{ value, label }]: [{ value: string | null; label: string }]) {
      Object.assign(activity.value, { skuId: value })
      picked.value = { ...names.value, skuName: label }
    },
    /** The activity's picture in a list, because the upload field expects a list. */
    pictures: computed(() => (activity.value.picUrl ? [activity.value.picUrl] : [])),
    setPictures([picUrl = '']: string[]) {
      Object.assign(activity.value, { picUrl })
    },
    save,
    busy,
  })
}
