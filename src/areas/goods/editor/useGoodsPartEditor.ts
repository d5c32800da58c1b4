import { ref } from 'vue'
import type { Ref } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import { useValidation } from '@/components/forms/useValidation'
import { toast } from '@/platform/dialogs'
import { back, useOpenerData } from '@/platform/router'

/** A part of the goods that is edited on its own page, e.g. the specs. The page calls `save` with the changed part. */
export interface GoodsPart<Value> {
  value: Value
  /** Id of the shop that sells the goods. */
  shopId?: string
  save: (value: Value) => void
}

/**
 * Returns the data and functions for a page that edits one part of the goods. `save` passes the part to the goods editor, unless
 * `findErrors` returns errors. `part` is undefined after a reload.
 */
export function useGoodsPartEditor<Value>(
  emptyValue: Value,
  findErrors: (value: Value) => FieldErrors = () => ({}),
): {
  part?: GoodsPart<Value>
  value: Ref<Value>
  shopId?: string
  isWaiting: () => boolean
  save: () => void
} {
  const part = useOpenerData<GoodsPart<Value>>()
  const value = ref(deepCopy(part?.value ?? emptyValue)) as Ref<Value>
  const { validate, isWaiting } = useValidation(() => findErrors(value.value))
  function save() {
    if (!part) return toast('页面已刷新，请返回商品页重新打开')
    if (!validate()) return
    part.save(value.value)
    toast('添加成功')
    back()
  }
  return { part, value, shopId: part?.shopId, isWaiting, save }
}
