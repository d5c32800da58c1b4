import { hasInjectionContext, onScopeDispose } from 'vue'
import { isDeepEqual, isRecord } from '@/common/json'
import { isEquivalent, mergeChanges } from '@/common/merge'
import { toast } from '@/platform/dialogs'
import { interruptedForms, openForms } from '@/platform/interruption'
import type { OpenForm } from '@/platform/interruption'
import { usePage } from '@/platform/router'

/**
 * Keeps the input of a form if the phone ends the app while the camera or another screen of the phone is open. Call the returned
 * function each time the form has loaded. It writes the input into `form.data`, unless a colleague has changed the record
 * meanwhile.
 */
export function useInterruptedInput(form: OpenForm): () => void {
  if (!hasInjectionContext()) return () => {}
  const page = usePage()
  const entry = { page, form }
  openForms.add(entry)
  onScopeDispose(() => openForms.delete(entry))

  return () => {
    const forms = interruptedForms(page)
    if (!isRecord(form.before) || !forms.length) return
    const fieldsOf = (record: unknown) => Object.keys(record ?? {})
    const at = forms.findIndex(
      ({ before }) =>
        isDeepEqual(fieldsOf(before), fieldsOf(form.before)) && isEquivalent(before, form.before),
    )
    const [stored] = at < 0 ? [] : forms.splice(at, 1)
    if (stored) Object.assign(form.data as object, mergeChanges(stored.before, stored.data, form.data))
    else if (forms.some(({ data, before }) => !isDeepEqual(data, before)))
      toast('记录已有变动，刚才填写的内容没有恢复', { time: 3000 })
  }
}
