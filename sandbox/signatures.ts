import { createHash } from 'node:crypto'
import type { Fields } from './framework/createTable.ts'
import type { Settings } from './settings.ts'

const md5 = (text: string) => createHash('md5').update(text, 'utf8').digest('hex')

/** The fields that a signature covers, each as its name and its value, in their order. */
const toTextsForSigning = (fields: Fields, unsigned: string[], textOf: (value: unknown) => string = String) =>
  Object.entries(fields)
    .filter(([name, value]) => value !== undefined && !unsigned.includes(name))
    .map(([name, value]) => name + textOf(value))

/** The signature of sorted fields, which does not depend on their order. */
export function sortedSignature(fields: Fields, key: string, textOf?: (value: unknown) => string): string {
  const texts = toTextsForSigning(fields, ['image', 'sign'], textOf).sort()
  return md5(key + texts.join('') + key).toUpperCase()
}

/** The node service signs a record as the JSON text in which it travels. */
export const toTextForSigning = (value: unknown): string =>
  value && typeof value === 'object' && !Array.isArray(value) ? JSON.stringify(value) : String(value)

/** The utility objects' signature covers the fields in their order, under a key of the tenant's own. */
export function signatureInGivenOrder(
  fields: Fields,
  tenant: string,
  { multiplier, addend, suffix }: Settings['utilityKey'],
): string {
  const key = md5(md5(String(Number(tenant) * multiplier + addend)) + suffix)
  return md5(key + toTextsForSigning(fields, ['user_name', 'nickname', 'app', 'act', 'image_file_']).join(''))
}

/** What stands before the signature. Legacy requests add fields after it, and uploads a file. */
export function fieldsListedBeforeSign(fields: Fields): Fields {
  const entries = Object.entries(fields)
  const end = entries.findIndex(([name]) => name === 'sign')
  return Object.fromEntries(entries.slice(0, end).filter(([, value]) => !(value instanceof File)))
}
