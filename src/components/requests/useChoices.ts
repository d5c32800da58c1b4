import { shallowRef, watch } from 'vue'
import { useRecord } from './useRecord'
import type { Loaded } from './useRecord'

type List<Row> = readonly Row[] | null | undefined

interface ListReply<Row> {
  code?: number | string
  msg?: string | null
  data?: List<Row> | { records?: List<Row>; list?: List<Row> }
}

/** What a form lets the user choose from: a list that is there, or one that comes from the back end. */
export type Choices<Row> = List<Row> | Readonly<Loaded<readonly Row[]>>

const isList = (value: unknown): value is readonly unknown[] => Array.isArray(value)

/** Loads what a form lets the user choose from. The pickers show how far it is, and ask again for what has failed. */
export const useChoices = <Row>(
  load: () => Promise<List<Row> | ListReply<Row>>,
  options?: Parameters<typeof useRecord<readonly Row[]>>[1],
): Readonly<Loaded<readonly Row[]>> =>
  useRecord<readonly Row[]>(async () => {
    const answer = await load()
    // An empty body is no answer.
    if (typeof answer === 'string') return answer
    const { data, ...reply } = (isList(answer) ? { data: answer } : (answer ?? {})) as ListReply<Row>
    const rows = isList(data) ? data : Object(data)
    return { ...reply, data: (isList(rows) ? rows : (rows.records ?? rows.list ?? [])) as readonly Row[] }
  }, options)

export const choiceRows = <Row>(choices: Choices<Row>): readonly Row[] =>
  (isList(choices) ? choices : (choices as Loaded<readonly Row[]> | null)?.data) ?? []

/** The rows that there were last: an empty answer takes away nothing that is ticked. */
export function useLastNonEmptyRows<Row>(choices: Readonly<Loaded<readonly Row[]>>) {
  const last = shallowRef<readonly Row[]>()
  watch(
    () => choices.data,
    (rows) => rows?.length && (last.value = rows),
    { immediate: true, flush: 'sync' },
  )
  return last
}

/** For a picker that opens: since its page has asked, a colleague may have added to what there is. */
export function reloadChoices(choices: Choices<unknown>): void {
  void loadingStateOfChoices(choices)?.load()
}

export const loadingStateOfChoices = <Row>(
  choices: Choices<Row>,
): Readonly<Loaded<readonly Row[]>> | undefined =>
  isList(choices) ? undefined : ((choices as Readonly<Loaded<readonly Row[]>> | null) ?? undefined)
