import { shallowRef } from 'vue'

/**
 * What is missing in a form, by field. The user is told at a field once he has been there, and at every one of them when
 * he sends the form.
 */
export function useMissing<Field extends string>(missing: () => Partial<Record<Field, string>>) {
  const visited = shallowRef<readonly string[]>([])
  return {
    errorAt: (field: Field) => (visited.value.includes(field) ? missing()[field] : undefined),
    visit: (field: Field) => void (visited.value = [...visited.value, field]),
    /** For another record in the same form. */
    leave: () => void (visited.value = []),
    /** Whether the form can be sent. */
    isComplete(): boolean {
      visited.value = Object.keys(missing())
      return !visited.value.length
    },
  }
}
