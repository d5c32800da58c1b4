import { isDeepEqual } from './json'

type Fields = Record<string, unknown>

export interface MergeRules {
  /** Tells the records of a list apart, where that is not their `id`. */
  keyOf?: (row: Fields) => unknown
  /** Fields that mean something only together: whoever changes one of them has chosen all. */
  together?: readonly (readonly string[])[]
}

/** A field that both sides have changed, each to something else. */
export interface EditConflict {
  field: string
  /** The record with the field, and what it holds, as they stand by now. */
  record: Fields
  now: unknown
}

const readId = ({ id }: Fields) => id

const isRecord = (value: unknown): value is Fields => Object(value) === value && !Array.isArray(value)

/** Numbers come back as texts from where they are typed, and switches as booleans. */
function normalize(value: unknown): unknown {
  if (typeof value === 'object') return value ?? ''
  return String(typeof value === 'boolean' ? Number(value) : (value ?? ''))
}

export const isUnchanged = (before: unknown, after: unknown): boolean =>
  isDeepEqual(normalize(before), normalize(after))

/**
 * Those of a form's records in which it has entered a field: they are new, or had another value `before`. A check of the app's own
 * speaks of these alone, for nobody answers for what was stored before.
 */
export const changedRows = <Row extends { id?: string }>(
  field: keyof Row,
  rows: readonly Row[],
  before?: readonly Row[] | null,
): Row[] =>
  rows.filter((row) => {
    const stored = before?.find(({ id }) => id && id === row.id)
    return !stored || !isUnchanged(stored[field], row[field])
  })

function toComparableText(value: unknown): string {
  const text = String(normalize(value)).trim()
  // The last digits of a long identifier would be lost.
  return text && text.length < 15 && Number.isFinite(Number(text)) ? String(Number(text)) : text
}

/** Behind the address of a picture, a film, a sound or a PDF. Elsewhere what follows a "?" says what is meant. */
const urlSignature =
  /(?<=\.(jpe?g|png|gif|webp|bmp|svg|hei[cf]|avif|tiff?|mp4|m4v|mov|webm|avi|3gp|mp3|m4a|aac|wav|amr|ogg|pdf))\?[^\s"',<>]*/gi

/** Many back ends keep 0 where nothing was entered, or leave it out. Some sign the addresses of files anew each time. */
const toComparableValue = (value: unknown) =>
  toComparableText(value).replace(/^0$/, '').replace(urlSignature, '')

/** Back ends write in their own way and order what they have stored, and add to it: that is no other value. */
function isEquivalent(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((value) => other.some((now) => isEquivalent(value, now)))
  if (isRecord(one) && isRecord(other))
    return Object.keys(one).every((field) => !(field in other) || isEquivalent(one[field], other[field]))
  return toComparableValue(one) === toComparableValue(other)
}

/** Whether everything that was sent stands there by now: what is missing there may have been refused. */
function isSavedAs(sent: unknown, now: unknown): boolean {
  if (Array.isArray(sent) && Array.isArray(now))
    return sent.length === now.length && sent.every((value, at) => isSavedAs(value, now[at]))
  if (isRecord(sent) && isRecord(now))
    return Object.keys(sent).every((field) => isSavedAs(sent[field], now[field]))
  return toComparableText(sent) === toComparableText(now)
}

/**
 * What a user knows of a record: as he was shown it, and what he has `sent` since, as far as that was stored. Where the answer
 * got lost, nobody has told him.
 */
export function lastStateKnownToUser<Data>(
  original: Data,
  sent: Data,
  current: Data,
  { keyOf = readId }: MergeRules = {},
): Data {
  const rowIn = (list: unknown[], row: unknown) =>
    list.find(
      (one) =>
        isRecord(one) &&
        isRecord(row) &&
        keyOf(row) &&
        toComparableText(keyOf(one)) === toComparableText(keyOf(row)),
    )

  function known(read: unknown, sent: unknown, now: unknown): unknown {
    if (isSavedAs(sent, now)) return sent
    if (isRecord(read) && isRecord(sent) && isRecord(now)) {
      const fields = Object.keys({ ...read, ...sent })
      return Object.fromEntries(fields.map((field) => [field, known(read[field], sent[field], now[field])]))
    }
    if (!Array.isArray(read) || !Array.isArray(sent) || !Array.isArray(now)) return read
    return read.map((row) => {
      const [mine, current] = [rowIn(sent, row), rowIn(now, row)]
      return mine && current ? known(row, mine, current) : row
    })
  }

  return known(original, sent, current) as Data
}

/**
 * Puts what a user has changed into a record that changes by itself, such as goods that are being sold: `original` is what he
 * was shown, `edited` what he has made of it, and `latest` how it stands by now. Lists of records are matched by their ids, so
 * that each keeps what else has become of it; other lists are one value. Where both sides have changed the same, the user's
 * counts, and `conflicts` takes note of it.
 */
export function mergeChanges<Data>(
  original: Data,
  edited: Data,
  latest: Data,
  rules: MergeRules = {},
  conflicts: EditConflict[] = [],
): Data {
  const { keyOf = readId, together = [] } = rules

  function merge(read: unknown, made: unknown, now: unknown, record: Fields = {}, field = ''): unknown {
    if (isRecord(made) && isRecord(now)) return mergeFields(isRecord(read) ? read : {}, made, now)
    return (
      mergeLists(read, made, now) ?? (isUnchanged(read, made) ? now : chosen(read, made, now, record, field))
    )
  }

  function chosen(read: unknown, made: unknown, now: unknown, record: Fields, field: string) {
    if (!isEquivalent(read, now) && !isEquivalent(made, now)) conflicts.push({ field, record, now })
    return made
  }

  function mergeFields(read: Fields, made: Fields, now: Fields): Fields {
    const fields = [...new Set([...Object.keys(now), ...Object.keys(made)])]
    const isChosen = (field: string) => !isUnchanged(read[field], made[field])
    const merged = fields.map((field) => {
      const group = together.find((one) => one.includes(field))
      const values = [read[field], made[field], now[field]] as const
      if (!group) return [field, merge(...values, now, field)]
      return [field, group.some(isChosen) ? chosen(...values, now, field) : now[field]]
    })
    return Object.fromEntries(merged) as Fields
  }

  /** The records of a list by their keys; nothing for any other value. */
  function byKey(list: unknown): Map<string, Fields> | undefined {
    if (!Array.isArray(list) || !list.every(isRecord)) return
    const rows = new Map(list.map((row) => [String(keyOf(row) ?? ''), row]))
    return rows.size === list.length && !rows.has('') ? rows : undefined
  }

  function mergeLists(read: unknown, made: unknown, now: unknown): unknown[] | undefined {
    if (!Array.isArray(made)) return
    /** Rows that were added have no id yet. */
    const added = made.filter((row) => isRecord(row) && !keyOf(row))
    const [before, mine, current] = [read ?? [], made.filter((row) => !added.includes(row)), now].map(byKey)
    if (!before || !mine || !current) return

    const isRearranged = !isDeepEqual([...before.keys()], [...mine.keys()])
    const keys = new Set([...(isRearranged ? mine.keys() : []), ...current.keys()])
    // What one side has taken out stays out.
    const stays = (key: string) => !before.has(key) || (mine.has(key) && current.has(key))
    const rows = [...keys]
      .filter(stays)
      .map((key) =>
        mine.has(key) ? merge(before.get(key), mine.get(key), current.get(key)) : current.get(key),
      )
    const since = [...current].filter(([key]) => !before.has(key)).map(([, row]) => row)
    /** Where the answer to a save was lost, what was added stands there by now, with ids. */
    const wasAdded = (row: Fields) =>
      since.some((one) =>
        Object.keys(row).every((field) => !normalize(row[field]) || isUnchanged(one[field], row[field])),
      )
    return [...rows, ...added.filter((row) => !wasAdded(row))]
  }

  return merge(original, edited, latest) as Data
}
