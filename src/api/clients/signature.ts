import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { queryText } from '@/common/query'

/** What a signed request carries. A member without a value is neither signed nor sent. */
export type Fields = Record<string, unknown>

const md5Hex = (text: string) => bytesToHex(md5(utf8ToBytes(text)))

/** What is sent of a record that may have been sent before. */
export const withoutSignature = (fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([name, value]) => value !== undefined && name !== 'sign'))

/**
 * The script services' signature: names with their values, sorted, between two keys. A list enters as its comma-joined
 * text and a record as "[object Object]", unless `textOf` has another form for it.
 */
export function signFields(fields: Fields, key: string, textOf: (value: unknown) => string = String): string {
  const texts = Object.entries(fields)
    .filter(([name]) => name !== 'image')
    .map(([name, value]) => name + textOf(value))
  return md5Hex(key + texts.sort().join('') + key).toUpperCase()
}

/** The fields by name; a list gives a pair for each item, in the order in which it was signed, and an empty one an empty pair. */
export const sortedQuery = (fields: Fields): string =>
  Object.keys(fields)
    .sort()
    .flatMap((name) => {
      const value = fields[name]
      const items = Array.isArray(value) && value.length ? value : [value]
      return items.map((item) => queryText({ [name]: String(item) }))
    })
    .join('&')

const unsignedFields = ['user_name', 'nickname', 'app', 'act', 'image_file_']

/** The utility objects' signature: names and values as they stand in the record, behind a key that comes from the tenant. */
export function md5Data(fields: Fields, tenant: string, keyParts: TenantKeyParts): string {
  const texts = Object.entries(fields)
    .filter(([name]) => !unsignedFields.includes(name))
    .map(([name, value]) => name + String(value))
  return md5Hex(getNewKey(tenant, keyParts) + texts.join(''))
}

interface TenantKeyParts {
  multiplier: number
  addend: number
  suffix: string
}

/** The back end reckons in double precision too, so the tenant's last digits are lost on both sides. */
function getNewKey(tenant: string, { multiplier, addend, suffix }: TenantKeyParts): string {
  const number = Number(tenant) * multiplier + addend
  return md5Hex(md5Hex(String(number)) + suffix)
}
