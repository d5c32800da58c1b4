import { computed, inject, onScopeDispose, provide, shallowReactive, shallowRef, useId } from 'vue'
import type { InjectionKey, Ref } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { toast } from '@/platform/dialogs'
import { textsEnteredBeforeRestart } from '@/platform/interruption'
import { blurActiveField } from '@/platform/keyboard'

type ErrorText = FieldErrors[string]

interface FormContext {
  errorAt: (field: string) => string | undefined
  visit: (field: string) => void
  /** How many times the user has tried to submit the form with errors. */
  refusals: Readonly<Ref<number>>
  /**
   * Functions that return why the form can't be submitted yet, e.g. because of a running upload. The key is the name of the
   * field.
   */
  waiting: Map<string, () => ErrorText>
  /** Functions that check an entered text. Each returns the name of the field and the error. */
  typing: Set<() => [field: string, reason: ErrorText]>
  typed: TypedTexts
  isWaiting: () => boolean
}

type TypedTexts = Set<string>

const formKey: InjectionKey<FormContext> = Symbol('form')
const fieldKey: InjectionKey<Readonly<Ref<string>>> = Symbol('field')

/**
 * Validates a form. `findErrors` returns the error of each field, in the order of the fields on the page:
 *
 *     const { validate } = useValidation(() => ({ name: !draft.name && '请输入姓名', phone: … }))
 *     const { act: submit } = useAction(async () => { if (validate()) … })
 *
 * A form row shows the error of the field in its `name`, e.g. `<InputRow name="phone">`. The error appears when the user leaves
 * the field or submits the form. A name can be a path, e.g. `steps.2.price`. Running uploads and invalid numbers also block the
 * form.
 */
export function useValidation(findErrors: () => FieldErrors): {
  validate: () => boolean
  clearErrors: () => void
  visit: (field: string) => void
  isWaiting: () => boolean
} {
  const visited = shallowRef<readonly string[]>([])
  const refusals = shallowRef(0)
  const waiting: FormContext['waiting'] = shallowReactive(new Map())
  const typing: FormContext['typing'] = shallowReactive(new Set())

  function reasons(): Record<string, string> {
    const waits = [...waiting].map(([field, reason]) => [field, reason()] as const)
    const missed = Object.entries(findErrors())
    // `missed` comes first, so that its fields are the first ones in the result. It is repeated, so that its errors replace the
    // errors of `typing` for the same fields.
    const all = [...missed, ...[...typing].map((say) => say()), ...missed, ...waits]
    return Object.fromEntries(all.filter((entry): entry is [string, string] => Boolean(entry[1])))
  }

  const visit = (field: string) => void (visited.value = [...visited.value, field])
  const isWaiting = () => [...waiting.values()].some((reason) => reason())

  provide(formKey, {
    errorAt: (field) => (visited.value.includes(field) ? reasons()[field] : undefined),
    visit,
    refusals,
    waiting,
    typing,
    typed: new Set(textsEnteredBeforeRestart()),
    isWaiting,
  })

  return {
    /** Shows the error of a field without a text input. Call this after the user has changed the field. */
    visit,
    /** Hides all errors. Call this when the form shows another record. */
    clearErrors: () => void (visited.value = []),
    /**
     * Returns true while a component blocks the form with `useSubmitBlock`, e.g. during an upload. Ignores missing and invalid
     * fields.
     */
    isWaiting,
    /** Returns whether the form can be submitted. If not, shows each error at its field, and the first error also as a toast. */
    validate() {
      blurActiveField()
      const refused = reasons()
      visited.value = Object.keys(refused)
      const [first] = Object.values(refused)
      if (!first) return true
      refusals.value++
      // The toast is at the bottom, because the field with the error is in the middle of the screen.
      toast(first, { place: 'bottom' })
      return false
    },
  }
}

/**
 * Returns the function `isWaiting` of the surrounding form. It returns true while a component blocks the form, e.g. during an
 * upload, but ignores missing and invalid fields.
 */
export const useIsSubmitBlocked = (): (() => boolean) | undefined => inject(formKey, undefined)?.isWaiting

/**
 * Returns the error of a form row. `name` is the row's field. A row without a name can also have an error, e.g. during an upload.
 */
export function useFormField(name: () => string | undefined) {
  const form = inject(formKey, undefined)
  const id = useId()
  const field = computed(() => name() ?? id)
  provide(fieldKey, field)
  return {
    error: computed(() => form?.errorAt(field.value)),
    refusals: computed(() => form?.refusals.value),
    visit: () => form?.visit(field.value),
  }
}

/**
 * Prevents the user from submitting the surrounding form while `reason` returns a text, e.g. during an upload. The text appears
 * as an error at the field `name`. Without a `name`, it appears in the form row that contains the component.
 */
export function useSubmitBlock(reason: () => ErrorText, name?: string): void {
  const waiting = inject(formKey, undefined)?.waiting
  const field = name ?? inject(fieldKey, undefined)?.value ?? useId()
  waiting?.set(field, reason)
  onScopeDispose(() => waiting?.delete(field))
}

/**
 * Prevents the user from submitting the surrounding form while `findInputError` returns an error.
 * Some stored texts would be invalid as new input. To accept them, the caller adds each text that the user enters to the returned
 * set, and only checks texts in this set.
 */
export function useInputCheck(field: () => string, findInputError: () => ErrorText): TypedTexts {
  const form = inject(formKey, undefined)
  const say = (): [string, ErrorText] => [field(), findInputError()]
  form?.typing.add(say)
  onScopeDispose(() => form?.typing.delete(say))
  return form?.typed ?? new Set<string>()
}
