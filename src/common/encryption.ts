import { cbc } from '@noble/ciphers/aes.js'
import { utf8ToBytes } from '@noble/ciphers/utils.js'

/**
 * Returns a copy of `data` in which the fields listed in `param` are encrypted for the login: AES-128-CBC in Base64, with the key
 * as the initialization vector. Uses a library, because browsers offer their own encryption only on https pages.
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
