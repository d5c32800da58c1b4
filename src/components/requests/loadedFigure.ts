import type { Loaded } from './useRecord'

/**
 * A figure from what is loaded: nothing while that is on its way, and a dash when it could not be read. `readFigure` gets nothing
 * when the back end has answered that there is none.
 */
export function loadedFigure<Data, Value>(
  { data, isEmpty, failure }: Readonly<Loaded<Data>>,
  readFigure: (data: Data | undefined) => Value,
): Value | '–' | undefined {
  if (data !== undefined || isEmpty) return readFigure(data)
  return failure ? '–' : undefined
}
