import { computed, inject, onScopeDispose, provide, shallowReactive, shallowRef, useId } from 'vue'
import type { InjectionKey, Ref } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { toast } from '@/platform/dialogs'
import { blurActiveField } from '@/platform/keyboard'

type ErrorText = FieldErrors[string]

interface FormContext {
  errorAt: (field: string) => string | undefined
  visit: (field: string) => void
  /** How often it was sent in vain. */
  refusals: Readonly<Ref<number>>
  /** What rows wait for, by field. */
  waiting: Map<string, () => ErrorText>
  /** What rows say to what is typed into them. */
  typing: Set<() => [field: string, reason: ErrorText]>
  typed: TypedTexts
  isWaiting: () => boolean
}

/** Texts that the user has typed into the form. */
type TypedTexts = Set<string>

const formKey: InjectionKey<FormContext> = Symbol('form')
const fieldKey: InjectionKey<Readonly<Ref<string>>> = Symbol('field')

/**
 * What is missing in a form, by field and in the order in which the user is told:
 *
 *     const { validate } = useValidation(() => ({ name: !draft.name && '请输入姓名', phone: … }))
 *     const { act: submit } = useAction(async () => { if (validate()) … })
 *
 * A row that bears the `name` of a field, `<InputRow name="phone">` or `<FormRow name="shops">`, says it by itself, however deep
 * it stands in the form's cards: once the user has been there, and when he sends the form. A name can be a path, such as
 * `steps.2.price`. Pictures on their way hold the form back without a word of the page, and so does a figure that is none.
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
    // What the form says to a field goes before what the row says.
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
    typed: new Set<string>(),
    isWaiting,
  })

  return {
    /** Shows the error of a field that isn't typed in. Call it when the user has changed the field. */
    visit,
    /** For another record in the same form. */
    clearErrors: () => void (visited.value = []),
    /** Whether something holds the form back, such as a video that is uploading and would be lost with the form. */
    isWaiting,
    /** Whether the form can be sent. If not, shows the errors at their fields and the first one as a toast. */
    validate() {
      blurActiveField()
      const refused = reasons()
      visited.value = Object.keys(refused)
      const [first] = Object.values(refused)
      if (!first) return true
      refusals.value++
      // The field stands in the middle.
      toast(first, { place: 'bottom' })
      return false
    },
  }
}

/** The same `isWaiting`, for a component inside of the form. */
export const useIsSubmitBlocked = (): (() => boolean) | undefined => inject(formKey, undefined)?.isWaiting

/** What the form around a row says about its field. Without a name the row can still wait for something. */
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
 * Holds back the form around this while there is something to wait for, or to put right. The row around this says why, or
 * that of the given field.
 */
export function useSubmitBlock(reason: () => ErrorText, name?: string): void {
  const waiting = inject(formKey, undefined)?.waiting
  const field = name ?? inject(fieldKey, undefined)?.value ?? useId()
  waiting?.set(field, reason)
  onScopeDispose(() => waiting?.delete(field))
}

/**
 * Holds back the form around this while what is typed into a field won't do, and the form says nothing else to it. Returns
 * what has been typed into the form, for what was stored may be written otherwise; add to it.
 */
export function useInputCheck(field: () => string, findInputError: () => ErrorText): TypedTexts {
  const form = inject(formKey, undefined)
  const say = (): [string, ErrorText] => [field(), findInputError()]
  form?.typing.add(say)
  onScopeDispose(() => form?.typing.delete(say))
  return form?.typed ?? new Set<string>()
}
