import { computed, reactive, shallowRef } from 'vue'
import { currentShopId } from '@/api/chosenShop'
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

/** How the picker reads: the names of goods and of their sku. */
export interface GoodsNames {
  goodsName?: string
  skuName?: string
}

/** An activity knows the ids of its goods and sku, and what the goods were called when it was saved. */
async function loadGoodsNames({ spuId, spuName, skuId, shopId }: Activity): Promise<GoodsNames | undefined> {
  const goods = (await unwrap(getGoods({ name: spuName ?? '', shopId })))?.find(({ id }) => is(id, spuId))
  if (!goods) return
  const { statusCode, data } = await getGoodsspu(goods.id)
  const skus = statusCode === 200 && Array.isArray(data) ? data : []
  return { goodsName: goods.name, skuName: skus.find(({ id }) => is(id, skuId))?.name }
}

/** How the user's changes go into what a colleague has changed meanwhile. */
const activityMergeRules: MergeRules = {
  together: [
    ['spuId', 'skuId'],
    ['validBeginTime', 'validEndTime', 'validTime'],
  ],
}

/** What an editor of activities changes: a new one, or the one that its address names. */
export function useActivityEditor<Kind extends Activity>({
  blank,
  toDraft = (stored) => ({ ...stored }),
  validate: findErrors,
  save: send,
  getPage,
}: ActivityForm<Kind>) {
  const { edit, id, shopId = '' } = usePage().query
  const isStored = Boolean(edit)

  const record = useDraft<Kind>(async () => {
    if (!isStored) return { ...blank, shopId: currentShopId() } as Kind
    const stored = await findInPagedList(id, (page) => getPage({ ...page, shopId }))
    return stored && toDraft(stored)
  }, activityMergeRules)
  const activity = computed(() => record.data!)

  const found = useRecord(
    () => (record.data?.id ? loadGoodsNames(record.data).then((data) => ({ data })) : undefined),
    { reloadOn: () => record.data?.id },
  )
  const picked = shallowRef<GoodsNames>()
  const names = computed(() => picked.value ?? found.data ?? { goodsName: activity.value.spuName })

  const { validate } = useValidation(() => findErrors(activity.value))
  const add = createAddOnce((page, { shopId }: Kind) => getPage({ ...page, shopId }))
  const { act: save, busy } = useAction(async () => {
    if (!validate()) return
    const latest = await record.latest()
    // A colleague may have chosen other goods meanwhile.
    const isShown = is(latest.spuId, activity.value.spuId)
    const edited = { ...latest, spuName: isShown ? names.value.goodsName : latest.spuName }
    if (isStored) await unwrap(send(edited, 'put'))
    else await add(edited, () => unwrap(send(edited, 'post')))
    toast(isStored ? '修改成功' : '添加成功')
    await backAfterDelay()
  })

  return reactive({
    record,
    /** Is there as soon as the record is. */
    activity,
    isStored,
    names,
    pickGoods({ id, name }: { id: string; name: string }) {
      Object.assign(activity.value, { spuId: id, skuId: '' })
      picked.value = { goodsName: name }
    },
    pickSku([{ value, label }]: [{ value: string | null; label: string }]) {
      Object.assign(activity.value, { skuId: value })
      picked.value = { ...names.value, skuName: label }
    },
    /** One at most. */
    pictures: computed(() => (activity.value.picUrl ? [activity.value.picUrl] : [])),
    setPictures([picUrl = '']: string[]) {
      Object.assign(activity.value, { picUrl })
    },
    save,
    busy,
  })
}
