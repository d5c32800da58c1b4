import { cbc } from '@noble/ciphers/aes.js'
import { utf8ToBytes } from '@noble/ciphers/utils.js'

/**
 * A copy of the record with the fields of `param` encrypted: AES-128 in CBC mode, the 16 characters of the key being the
 * start value too, in Base64. A web view has no cipher of its own on a page without https.
 */
export function encryption<Data extends object>({
  data,
  key,
  param,
}: {
  data: Data
  key: string
  param: readonly (keyof Data)[]
}): Data {
  const bytes = utf8ToBytes(key)
  const encrypt = (text: string) => btoa(String.fromCharCode(...cbc(bytes, bytes).encrypt(utf8ToBytes(text))))
  return { ...data, ...Object.fromEntries(param.map((field) => [field, encrypt(String(data[field]))])) }
}
