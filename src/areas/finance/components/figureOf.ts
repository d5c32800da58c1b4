import type { Code } from '@/common/codes'
import type { Loaded } from '@/components/asking/useRecord'

/** A figure as it is shown: 0 where the back end has none, "--" when it has not answered, and nothing while it is asked. */
export function figureOf(record: Readonly<Loaded<unknown>>, figure: Code | null | undefined): Code {
  if (record.data !== undefined || record.isEmpty) return figure || 0
  return record.failure && '--'
}
