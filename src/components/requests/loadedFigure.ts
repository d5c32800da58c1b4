import type { Loaded } from './useRecord'

/**
 * Reads a number, e.g. a total, from loaded data. Returns undefined while the data is loading, and "–" if loading has failed.
 * `readFigure` gets undefined if the back end has no data.
 */
export function loadedFigure<Data, Value>(
  { data, isEmpty, failure }: Readonly<Loaded<Data>>,
  readFigure: (data: Data | undefined) => Value,
): Value | '–' | undefined {
  if (data !== undefined || isEmpty) return readFigure(data)
  return failure ? '–' : undefined
}
