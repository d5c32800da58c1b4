import { onScopeDispose, watch } from 'vue'
import { openForms, takeInterruptedInput } from '@/platform/interruption'
import type { OpenForm } from '@/platform/interruption'
import { usePage } from '@/platform/router'

/**
 * Keeps the input of a form if the phone or the browser ends the app while the user is elsewhere, e.g. in another app.
 * `useUnsavedWarning` calls this function, so most forms don't need it. Use it for input that `useUnsavedWarning` doesn't restore, e.g.
 * an unsent chat message:
 *
 *     useInterruptedInput({ data: reactive({ text }), before: { text: '' } })
 *
 * To keep input after the user has left the form, use `useStepDraft`.
 *
 * After the restart, the form is as the user left it. If a colleague has changed the record meanwhile, `latest` of `useDraft` asks
 * the user when he saves it.
 */
export function useInterruptedInput(form: OpenForm): void {
  const page = usePage()
  const entry = { page, form }
  openForms.add(entry)
  onScopeDispose(() => openForms.delete(entry))

  function restore() {
    const stored = takeInterruptedInput(page, form)
    if (!stored) return
    // Fields that the user has emptied are missing in the stored data, so all fields are emptied first.
    const empty = Object.fromEntries(Object.keys(stored.before as object).map((field) => [field, undefined]))
    Object.assign(form.data as object, { ...empty, ...(stored.data as object) })
    form.before = stored.before
  }
  // Some forms first have to load their record.
  watch(() => form.before, restore, { immediate: true, flush: 'sync' })
}
