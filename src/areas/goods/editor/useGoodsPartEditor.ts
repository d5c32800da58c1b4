import { ref } from 'vue'
import type { Ref } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import { useValidation } from '@/components/forms/useValidation'
import { toast } from '@/platform/dialogs'
import { back, useOpenerData } from '@/platform/router'

/** A part of the goods being edited that has a page of its own, and what takes it over when it is saved there. */
export interface GoodsPart<Value> {
  value: Value
  /** Whose goods they are. */
  shopId?: string
  save: (value: Value) => void
}

/** For such a page: what it changes, and how that gets back to the goods unless `findErrors` names any. */
export function useGoodsPartEditor<Value>(
  emptyValue: Value,
  findErrors: (value: Value) => FieldErrors = () => ({}),
): {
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
  return { value, shopId: part?.shopId, isWaiting, save }
}
