import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { queryText } from '@/common/query'

/** Fields of a signed request. Undefined fields are neither signed nor sent. */
export type Fields = Record<string, unknown>

const md5Hex = (text: string) => bytesToHex(md5(utf8ToBytes(text)))

/** Returns the fields without undefined values and without the signature of an earlier request. */
export const withoutSignature = (fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([name, value]) => value !== undefined && name !== 'sign'))

/**
 * Computes the signature of a request: the MD5 hash of the field names and values in sorted order, with the key before and after
 * them. The field `image` isn't signed. `textOf` converts a value to text.
 */
export function signFields(fields: Fields, key: string, textOf: (value: unknown) => string = String): string {
  const texts = Object.entries(fields)
    .filter(([name]) => name !== 'image')
    .map(([name, value]) => name + textOf(value))
  return md5Hex(key + texts.sort().join('') + key).toUpperCase()
}

/** Creates a URL query with the fields sorted by name. A list becomes several pairs, e.g. "ids=1&ids=2". */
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

/**
 * Computes the signature of a request with a key that depends on the tenant: the MD5 hash of the key and of the field names and
 * values in the given order. The fields in `unsignedFields` are left out.
 */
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

/**
 * Computes the tenant's signing key from the tenant's id. The id has more digits than a JavaScript number can hold, but the back
 * end rounds it in the same way.
 */
function getNewKey(tenant: string, { multiplier, addend, suffix }: TenantKeyParts): string {
  const number = Number(tenant) * multiplier + addend
  return md5Hex(md5Hex(String(number)) + suffix)
}
