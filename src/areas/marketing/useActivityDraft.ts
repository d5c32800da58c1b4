import { computed, reactive, shallowRef } from 'vue'
import { currentShopId } from '@/api/chosenShop'
import { Refused, taken } from '@/api/reply'
import { getGoods, getGoodsspu } from '@/areas/goods/api/goods'
import { is } from '@/common/codes'
import { createAdding } from '@/components/asking/createAdding'
import { useAction } from '@/components/asking/useAction'
import { useRecord } from '@/components/asking/useRecord'
import { useDraft } from '@/components/forms/useDraft'
import { useMissing } from '@/components/forms/useMissing'
import { toast } from '@/platform/dialogs'
import { backSoon, useHanded, usePage } from '@/platform/router'
import type { Activity } from './api/activities'
import type { ActivityForm } from './records/activityForm'

/** How the picker reads: the names of goods and of their sku. */
export interface GoodsNames {
  goodsName?: string
  skuName?: string
}

/** An activity knows the ids of its goods and sku, and what the goods were called when it was saved. */
async function findNames({ spuId, spuName, skuId, shopId }: Activity): Promise<GoodsNames | undefined> {
  const goods = (await taken(getGoods({ name: spuName ?? '', shopId })))?.find(({ id }) => is(id, spuId))
  if (!goods) return
  const { statusCode, data } = await getGoodsspu(goods.id)
  const skus = statusCode === 200 && Array.isArray(data) ? data : []
  return { goodsName: goods.name, skuName: skus.find(({ id }) => is(id, skuId))?.name }
}

/** What an editor of activities changes: a new one, or the one that the list has handed over. */
export function useActivityDraft<Kind extends Activity>({
  blank,
  read = (stored) => ({ ...stored }),
  missing,
  save: send,
  getPage,
}: ActivityForm<Kind>) {
  const isStored = Boolean(usePage().query.edit)
  const stored = useHanded<Kind>()

  async function latestOf({ id, shopId, name }: Kind) {
    const found = await taken(getPage({ current: 1, size: 100, shopId, name }))
    return found.records?.find((one) => is(id, one.id))
  }

  let isOpen = false
  const record = useDraft<Kind>(async () => {
    // After a reload nobody knows any more which one it was.
    if (isStored && !stored) throw new Refused('页面已刷新，请返回活动列表重新打开')
    if (!stored) return { ...blank, shopId: currentShopId() } as Kind
    // It goes on selling while the form is open, and a colleague may close it.
    const now = isOpen ? await latestOf(stored) : stored
    isOpen = true
    return read(now ?? stored)
  })
  const activity = computed(() => record.data!)

  const found = useRecord(async () => ({ data: stored && (await findNames(read(stored))) }))
  const picked = shallowRef<GoodsNames>()
  const names = computed(() => picked.value ?? found.data ?? { goodsName: activity.value.spuName })

  const { isComplete } = useMissing(() => missing(activity.value))
  const add = createAdding((page, { shopId }: Kind) => getPage({ ...page, shopId }))
  const { act: save, busy } = useAction(async () => {
    if (!isComplete()) return
    const edited = { ...(await record.latest()), spuName: names.value.goodsName }
    if (stored) await taken(send(edited, 'put'))
    else await add(edited, () => taken(send(edited, 'post')))
    toast(stored ? '修改成功' : '添加成功')
    await backSoon()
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
