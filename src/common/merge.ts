import { isEquivalent, isUnchanged, normalize } from './compare'
import { isDeepEqual, isRecord } from './json'
import type { Fields } from './json'

export interface MergeRules {
  /** Returns the key that identifies a row in a list. Default: the row's `id`. */
  keyOf?: (row: Fields) => unknown
  /**
   * Groups of fields that belong together, such as type and value. If the user has changed one field of a group, all its fields keep
   * the user's values. If this overwrites a colleague's change, the user has to confirm it.
   */
  together?: readonly (readonly string[])[]
  /**
   * Groups of fields that depend on each other, such as price and contents. The fields can be in different parts of the record. If
   * the user has changed one field of a group and a colleague another one, both changes are kept, but the user has to confirm them.
   * A colleague's change to a list with ids only counts if he has added or deleted rows. To include his changes within the rows, also
   * name their fields, e.g. `count`.
   */
  related?: readonly (readonly string[])[]
}

/** A field that a colleague has changed, and whose new value the user has to confirm or overwrite. */
export interface EditConflict {
  field: string
  /** Latest version of the record or list row that contains the field. */
  record: Fields
  /** Latest value of the field. */
  latest: unknown
  /** True if both changes are kept, because the fields are only `related`. False if the user's value replaces the colleague's. */
  isKept: boolean
}

const readId = ({ id }: Fields) => id

/** Maps the rows of a list by their keys. Returns undefined if the value isn't a list of records with unique keys. */
function rowsByKey(list: unknown, keyOf: (row: Fields) => unknown): Map<string, Fields> | undefined {
  if (!Array.isArray(list) || !list.every(isRecord)) return
  const rows = new Map(list.map((row) => [String(keyOf(row) ?? '').trim(), row]))
  return rows.size === list.length && !rows.has('') ? rows : undefined
}

/**
 * Returns the record `before` with those of the user's changes that the back end has already stored. `sent` is the record with his
 * changes at the last attempt to save. `mergeLatest` uses this function after the response got lost. Otherwise, the user's own changes
 * would look like changes by a colleague.
 */
export function lastStateKnownToUser<Data>(
  before: Data,
  sent: Data,
  latest: Data,
  { keyOf = readId }: MergeRules = {},
): Data {
  function known(before: unknown, sent: unknown, latest: unknown): unknown {
    if (isRecord(sent) && isRecord(latest)) {
      const old = Object(before) as Fields
      const fields = Object.keys({ ...old, ...sent })
      return Object.fromEntries(fields.map((field) => [field, known(old[field], sent[field], latest[field])]))
    }
    const [oldRows, sentRows, latestRows] = [before ?? [], sent, latest].map((list) => rowsByKey(list, keyOf))
    if (oldRows && sentRows && latestRows) {
      // If the user has added or deleted a row, and the latest list agrees, this change was saved. Otherwise, the old list decides.
      const isKnown = (key: string) =>
        sentRows.has(key) === latestRows.has(key) ? sentRows.has(key) : oldRows.has(key)
      return [...new Set([...latestRows.keys(), ...oldRows.keys()])]
        .filter(isKnown)
        .map((key) => known(oldRows.get(key), sentRows.get(key), latestRows.get(key)))
    }
    // If the latest value is equivalent to the user's, his change was saved. But `isEquivalent`, unlike `isUnchanged`, ignores some
    // changes, e.g. from an empty field to 0. They may not be saved yet, so the latest value is returned, and the next save contains the
    // change again.
    if (!isUnchanged(before, sent) && isEquivalent(sent, latest))
      return isEquivalent(before, latest) ? latest : sent
    // A single value without a saved change stays as it was. So does a list, unless its rows can be matched.
    const isRowList = (list: unknown): list is Fields[] => Array.isArray(list) && list.every(isRecord)
    if (!isRowList(before) || !isRowList(sent) || !isRowList(latest) || sent.length !== latest.length)
      return before
    // If some rows have no id, e.g. because the user has added them, all rows are matched by their position. A row counts as new
    // unless the old row at its position has the same id.
    return sent.map((row, at) => {
      const old = before[at] && keyOf(before[at]) === keyOf(row) ? before[at] : {}
      return known(old, row, latest[at])
    })
  }

  return known(before, sent, latest) as Data
}

/**
 * Merges a user's changes into the latest version of a record, which colleagues may have changed meanwhile. `before` is the record
 * without the user's changes, `edited` the record with them. Form pages call `latest` of `useDraft` instead, and other pages
 * `mergeLatest`. These functions also ask the user about conflicts.
 *
 * If the user and a colleague have changed the same field, the user's value is kept and the field is added to `conflicts`. A
 * colleague's change to a field that is related to one of the user's changes is also added.
 *
 * Lists with ids are merged row by row. A row that the user or a colleague has deleted stays deleted, even if the other person has
 * changed it. This isn't a conflict, so the user isn't asked.
 */
export function mergeChanges<Data>(
  before: Data,
  edited: Data,
  latest: Data,
  { keyOf = readId, together = [], related = [] }: MergeRules = {},
  conflicts: EditConflict[] = [],
): Data {
  const relatedFields = (field: string) =>
    related.filter((group) => group.includes(field)).flatMap((group) => group.filter((one) => one !== field))
  /** Names of the fields that the user has changed. */
  const changedByUser = new Set<string>()
  /** A colleague's changes that are kept, in fields that have related fields. */
  const changesByColleague: EditConflict[] = []

  function merge(
    before: unknown,
    edited: unknown,
    latest: unknown,
    record: Fields = {},
    field = '',
  ): unknown {
    if (isRecord(edited) && isRecord(latest)) return mergeFields(Object(before) as Fields, edited, latest)
    return (
      mergeLists(before, edited, latest) ??
      (isUnchanged(before, edited) ? latest : keepUsersValue(before, edited, latest, record, field))
    )
  }

  function keepUsersValue(before: unknown, edited: unknown, latest: unknown, record: Fields, field: string) {
    if (!isEquivalent(before, latest) && !isEquivalent(edited, latest))
      conflicts.push({ field, record, latest, isKept: false })
    return edited
  }

  function mergeFields(before: Fields, edited: Fields, latest: Fields): Fields {
    const fields = [...new Set([...Object.keys(latest), ...Object.keys(edited)])]
    const isEdited = (field: string) => !isUnchanged(before[field], edited[field])
    const merged = fields.map((field) => {
      const group = together.find((one) => one.includes(field))
      const values = [before[field], edited[field], latest[field]] as const
      const isGroupEdited = (group ?? [field]).some(isEdited)
      if (isEdited(field)) changedByUser.add(field)
      // If both users have changed a list with ids, its rows are merged, so the colleague's new rows are kept, too.
      const keepsColleaguesChange = !isGroupEdited || (!group && rowsByKey(latest[field], keyOf))
      const isByColleague = () =>
        ![before[field], edited[field]].some((one) => hasSameRows(one, latest[field]))
      if (relatedFields(field).length && keepsColleaguesChange && isByColleague())
        changesByColleague.push({ field, record: latest, latest: latest[field], isKept: true })
      if (!group) return [field, merge(...values, latest, field)]
      return [field, isGroupEdited ? keepUsersValue(...values, latest, field) : latest[field]]
    })
    return Object.fromEntries(merged) as Fields
  }

  /** Whether two values are equivalent. Lists only need the same rows, because the fields of their rows are compared separately. */
  function hasSameRows(one: unknown, other: unknown) {
    const [rows, otherRows] = [one, other].map((list) => rowsByKey(list, keyOf))
    return rows && otherRows
      ? isEquivalent([...rows.keys()], [...otherRows.keys()])
      : isEquivalent(one, other)
  }

  /** Merges two lists row by row. Returns undefined if their rows can't be matched, because they have no unique ids. */
  function mergeLists(before: unknown, edited: unknown, latest: unknown): unknown[] | undefined {
    if (!Array.isArray(edited)) return
    /** Rows without an id, which the user has added. New rows that already have an id are in `editedRows`. */
    const added = edited.filter((row) => isRecord(row) && !keyOf(row))
    const [oldRows, editedRows, latestRows] = [
      before ?? [],
      edited.filter((row) => !added.includes(row)),
      latest,
    ].map((list) => rowsByKey(list, keyOf))
    if (!oldRows || !editedRows || !latestRows) return

    // If the user has moved, added or deleted rows, the list gets his order. New rows without an id don't count, and come last.
    const isRearranged = !isDeepEqual([...oldRows.keys()], [...editedRows.keys()])
    const keys = new Set([...(isRearranged ? editedRows.keys() : []), ...latestRows.keys()])
    // Keeps a row unless the user or a colleague has deleted it.
    const stays = (key: string) => !oldRows.has(key) || (editedRows.has(key) && latestRows.has(key))
    const rows = [...keys]
      .filter(stays)
      .map((key) =>
        editedRows.has(key)
          ? merge(oldRows.get(key), editedRows.get(key), latestRows.get(key))
          : latestRows.get(key),
      )
    const newLatestRows = [...latestRows].filter(([key]) => !oldRows.has(key)).map(([, row]) => row)
    /** Whether a new row is already in the latest list. This happens if the row was saved but the response got lost. */
    const isAlreadySaved = (row: Fields) =>
      newLatestRows.some((one) =>
        Object.keys(row).every((field) => !normalize(row[field]) || isEquivalent(row[field], one[field])),
      )
    return [...rows, ...added.filter((row) => !isAlreadySaved(row))]
  }

  const merged = merge(before, edited, latest) as Data
  const isRelatedToUsersChange = ({ field }: EditConflict) =>
    relatedFields(field).some((one) => changedByUser.has(one))
  conflicts.push(...changesByColleague.filter(isRelatedToUsersChange))
  return merged
}
