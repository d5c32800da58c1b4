import { createHash } from 'node:crypto'
import type { Fields } from './framework/createTable.ts'
import type { Settings } from './settings.ts'

const md5 = (text: string) => createHash('md5').update(text, 'utf8').digest('hex')

/** Converts each signed field to a text of its name and value, e.g. "page1". Leaves out the fields listed in `unsigned`. */
const toTextsForSigning = (fields: Fields, unsigned: string[], textOf: (value: unknown) => string = String) =>
  Object.entries(fields)
    .filter(([name, value]) => value !== undefined && !unsigned.includes(name))
    .map(([name, value]) => name + textOf(value))

/** Computes a request's signature from its sorted fields, so that their order doesn't matter. */
export function sortedSignature(fields: Fields, key: string, textOf?: (value: unknown) => string): string {
  const texts = toTextsForSigning(fields, ['image', 'sign'], textOf).sort()
  return md5(key + texts.join('') + key).toUpperCase()
}

/** Converts a field's value to text for the signature of a print request. Objects become JSON text. */
export const toTextForSigning = (value: unknown): string =>
  value && typeof value === 'object' && !Array.isArray(value) ? JSON.stringify(value) : String(value)

/** Computes a request's signature from its fields in the given order, with a key that depends on the tenant. */
export function signatureInGivenOrder(
  fields: Fields,
  tenant: string,
  { multiplier, addend, suffix }: Settings['utilityKey'],
): string {
  const key = md5(md5(String(Number(tenant) * multiplier + addend)) + suffix)
  return md5(key + toTextsForSigning(fields, ['user_name', 'nickname', 'app', 'act', 'image_file_']).join(''))
}

/**
 * Returns the signed fields of a request: all fields before the signature (`sign`), except files. Requests to the legacy back end
 * also contain unsigned fields, which come after the signature.
 */
export function fieldsListedBeforeSign(fields: Fields): Fields {
  const entries = Object.entries(fields)
  const end = entries.findIndex(([name]) => name === 'sign')
  return Object.fromEntries(entries.slice(0, end).filter(([, value]) => !(value instanceof File)))
}
