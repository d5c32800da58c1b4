import { shallowRef, watch } from 'vue'
import { useRecord } from './useRecord'
import type { Loaded } from './useRecord'

type List<Row> = readonly Row[] | null | undefined

interface ListReply<Row> {
  code?: number | string
  msg?: string | null
  data?: List<Row> | { records?: List<Row>; list?: List<Row> }
}

/** Options of a picker: an array, or a list that is loaded from the back end. */
export type Choices<Row> = List<Row> | Readonly<Loaded<readonly Row[]>>

const isList = (value: unknown): value is readonly unknown[] => Array.isArray(value)

/** Loads the options of a picker. The picker shows the loading state, and a button to retry if loading fails. */
export const useChoices = <Row>(
  load: () => Promise<List<Row> | ListReply<Row>>,
  options?: Parameters<typeof useRecord<readonly Row[]>>[1],
): Readonly<Loaded<readonly Row[]>> =>
  useRecord<readonly Row[]>(async () => {
    const answer = await load()
    // An empty text means that the response had no body. This counts as an error, not as an empty list.
    if (typeof answer === 'string') return answer
    const { data, ...reply } = (isList(answer) ? { data: answer } : (answer ?? {})) as ListReply<Row>
    const rows = isList(data) ? data : Object(data)
    return { ...reply, data: (isList(rows) ? rows : (rows.records ?? rows.list ?? [])) as readonly Row[] }
  }, options)

export const choiceRows = <Row>(choices: Choices<Row>): readonly Row[] =>
  (isList(choices) ? choices : (choices as Loaded<readonly Row[]> | null)?.data) ?? []

/**
 * Returns the options of the last response that wasn't empty, so that a later empty response doesn't remove the user's selection.
 */
export function useLastNonEmptyRows<Row>(choices: Readonly<Loaded<readonly Row[]>>) {
  const last = shallowRef<readonly Row[]>()
  watch(
    () => choices.data,
    (rows) => rows?.length && (last.value = rows),
    { immediate: true, flush: 'sync' },
  )
  return last
}

/** Reloads the options when a picker opens, because a colleague may have added some. */
export function reloadChoices(choices: Choices<unknown>): void {
  void loadingStateOfChoices(choices)?.load()
}

export const loadingStateOfChoices = <Row>(
  choices: Choices<Row>,
): Readonly<Loaded<readonly Row[]>> | undefined =>
  isList(choices) ? undefined : ((choices as Readonly<Loaded<readonly Row[]>> | null) ?? undefined)
