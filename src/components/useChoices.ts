import { shallowRef } from 'vue'
import type { ShallowRef } from 'vue'

type List<Row> = readonly Row[] | null | undefined

/** What a form lets the user choose from: empty until it comes, and when it is refused. */
export function useChoices<Row>(
  ask: () => Promise<List<Row> | { data?: List<Row> | { records?: List<Row> } }>,
): ShallowRef<readonly Row[]> {
  const choices = shallowRef<readonly Row[]>([])
  void ask().then((answer) => {
    const found = answer && 'data' in answer ? answer.data : (answer as List<Row>)
    choices.value = (found && 'records' in found ? found.records : (found as List<Row>)) ?? []
  })
  return choices
}
